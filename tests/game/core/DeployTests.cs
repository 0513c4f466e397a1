/*
 * Checks that DeployHelper brings a local folder in line with the tables of a deploy server, and
 * that DeployUpdater turns down unusable answers. The tables dictionary is both the source and the
 * expectation: Publish writes it to the FileServer as a list with checksums and a zip, and
 * CheckFolder compares the folder with it. A changed table therefore needs a Publish under a
 * version before a load can be checked. Start begins a run, and Load also drives it to its end and
 * counts the requests.
 */
using System.Text;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Net;

namespace Haulvane.Game.Tests.Core;

/// <summary>The tables on a deploy server, and the folder that follows them.</summary>
public sealed class DeployTests : GameFixture
{
    private readonly FileServer server = new();
    private readonly Dictionary<string, string> tables = new() { ["trucks"] = "[1]", ["quests"] = "[2]" };
    private readonly string folder = Folders.Persistent + "/deploys";

    public DeployTests() => Publish("v1");

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void The_folder_follows_the_server_and_an_unchanged_deploy_costs_one_request()
    {
        // Two requests fit the two files that Publish puts up, the list and the archive. The
        // repeat below brings nothing new and must manage with one.
        Assert.Equal(2, Load("v1"));
        CheckFolder("v1");
        Assert.Equal(1, Load("v1"));

        tables["trucks"] = "[1, 2, 3]";
        // The folder has to lose this table as well, since CheckFolder compares the complete set
        // of files.
        tables.Remove("quests");
        Publish("v2");
        Assert.Equal(2, Load("v2"));
        CheckFolder("v2");
    }

    [Theory]
    [InlineData("broken archive")]
    [InlineData("archive leaves the folder")]
    [InlineData("archive is missing")]
    [InlineData("manifest is no list")]
    [InlineData("manifest names a path")]
    public void After_a_fault_the_same_run_recovers_once_the_server_is_right(string fault)
    {
        var (archive, manifest) = ("/static/deploy/v1/v1.zip", "/static/deploy/v1/DataScheme");
        var good = server.Files.ToArray();
        switch (fault)
        {
            // Cutting ten bytes off the end damages the record that closes a zip and leads to its
            // entries.
            case "broken archive": server.Files[archive] = server.Files[archive][..^10]; break;
            case "archive leaves the folder": server.Files[archive] = TestArchive.Of(("../../escaped", "x"), ("trucks", "[1]")); break;
            case "archive is missing": server.Files.TryRemove(archive, out _); break;
            case "manifest is no list": server.Files[manifest] = "{"u8.ToArray(); break;
            // The archive stays good here; the fault is a table name that leads out of the folder.
            default: server.Files[manifest] = """[{"name": "../trucks", "crc": ""}]"""u8.ToArray(); break;
        }
        var done = false;
        Start("v1", () => done = true);
        // The log line is the sign that an attempt has failed. Waiting for it makes sure that the
        // fault was met before the server is repaired, and the run must not have reported success
        // by then.
        RunUntil(() => Lines.Exists(l => l.Contains("[DeployHelper::LoadNewDeployFromServer_Cor] cant")));
        Assert.False(done);
        Assert.False(File.Exists(folder + "/trucks") || File.Exists(Folders.Persistent + "/../escaped"));
        foreach (var (path, bytes) in good) server.Files[path] = bytes;
        // There is no second Start: the run that failed has to try again by itself and finish.
        RunUntil(() => done, frame: 0.1f);
        CheckFolder("v1");
    }

    /// <summary>
    /// Each case spoils one key of an otherwise usable answer, and null means that the key is
    /// missing. The others are a version that is a path, a number sent as text, and a balancer
    /// address without its port.
    /// </summary>
    [Theory]
    [InlineData("deploy_version", null)]
    [InlineData("deploy_version", "../v1")]
    [InlineData("assets_version", "7")]
    [InlineData("assetbundles_url", null)]
    [InlineData("loadbalancer_url", "10.0.0.5")]
    public void An_answer_that_is_no_use_is_an_error_with_the_name_of_its_fault(string key, string? value)
    {
        var errors = new List<string>();
        var updater = new DeployUpdater();
        updater.onError += errors.Add;
        var answer = new Dictionary<string, object?> { ["deploy_version"] = "v1", ["assets_version"] = 7, ["assetbundles_url"] = "", ["loadbalancer_url"] = "10.0.0.5:7001" };
        if (value == null) answer.Remove(key); else answer[key] = value;
        updater.DeployResponseSuccess(answer);
        // Exactly one error may come, and it has to contain the name of the spoiled key.
        Assert.Contains(key, Assert.Single(errors));
    }

    private void CheckFolder(string version)
    {
        // The folder holds one file for each table and a "_version" file. For v1 the lines are
        // "_version v1", "quests [2]" and "trucks [1]". Both sides are sorted ordinally because
        // GetFiles promises no order.
        var expected = tables.Append(new("_version", version)).OrderBy(t => t.Key, StringComparer.Ordinal).Select(t => $"{t.Key} {t.Value}");
        Assert.Equal(expected, Directory.GetFiles(folder).Select(f => $"{Path.GetFileName(f)} {File.ReadAllText(f)}").Order(StringComparer.Ordinal));
    }

    private void Start(string version, Action done)
    {
        // Each run gets a new helper on the same folder, so a repeated load has to recognise the
        // earlier one from what lies on disk.
        var helper = new DeployHelper();
        helper.Init(folder, server.Address, version);
        helper.LoadNewDeployFromServer(done, 0);
    }

    /// <summary>How many requests it took.</summary>
    private int Load(string version)
    {
        // Requests of earlier loads must not count, and the queue is otherwise never emptied.
        server.Requests.Clear();
        var done = false;
        Start(version, () => done = true);
        RunUntil(() => done);
        return server.Requests.Count;
    }

    private void Publish(string version)
    {
        // Despite its name, crc carries the MD5 of the table's UTF-8 bytes. Any change of the text
        // changes it, which is how a table shows up as stale.
        var scheme = tables.Select(t => new DataScheme.TableData { name = t.Key, crc = FileIOManager.CalculateMd5(Encoding.UTF8.GetBytes(t.Value)) }).ToArray();
        server.Files[$"/static/deploy/{version}/DataScheme"] = Encoding.UTF8.GetBytes(JsonHelper.ToJson(scheme));
        server.Files[$"/static/deploy/{version}/{version}.zip"] = TestArchive.Of([.. tables.Select(t => (t.Key, t.Value))]);
    }
}
