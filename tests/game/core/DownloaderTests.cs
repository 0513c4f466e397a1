/*
 * Tests DownloaderManager with one file, a.zip, on a FileServer that can cut answers, swap files
 * or ignore ranges. Put places reproducible bytes on the server, and Run makes a new manager and
 * drives the loop until the download completes or fails. As no manager outlives its run, whatever
 * a later run picks up comes from the partial files beside the target. The tests compare the
 * ending, the requests and the bytes on disk.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests.Net;

namespace Haulvane.Game.Tests.Core;

public sealed class DownloaderTests : GameFixture
{
    /// <summary>
    /// 32 * 1024 * 1024 = 33554432 bytes. This has to equal the part size of the downloader,
    /// because the expected range headers are built from it.
    /// </summary>
    private const int PartSize = 32 << 20;
    private readonly FileServer server = new();
    private readonly string target = Directory.CreateTempSubdirectory("haulvane-load").FullName + "/a.zip";

    public DownloaderTests() => Loop.Step();

    public override void Dispose()
    {
        server.Dispose();
        Directory.Delete(Path.GetDirectoryName(target)!, recursive: true);
        base.Dispose();
    }

    [Fact]
    public void A_large_file_comes_in_parts_and_a_later_run_asks_only_for_what_is_missing()
    {
        // Gives two parts, a full one and one of 600 bytes. With the cut at 700 the first breaks
        // off after 700 bytes while the second fits.
        var file = Put(PartSize + 600, 1);
        // The short part arrives whole: a failing one would end the other at any moment.
        server.CutAfter = 700;
        Assert.Equal("error", Run());
        Assert.False(File.Exists(target));
        Assert.Contains($"GET /a.zip bytes=0-{PartSize - 1}", server.Gets);
        var kept = new FileInfo(target + ".tmp0").Length;
        Assert.Equal(700, kept);

        server.CutAfter = int.MaxValue;
        server.Requests.Clear();
        Assert.Equal("completed", Run());
        // The next run goes on at byte 700 and asks up to the end of the same part, instead of
        // starting from zero.
        Assert.Contains($"GET /a.zip bytes={kept}-{PartSize - 1}", server.Gets);
        Assert.Equal(file, File.ReadAllBytes(target));
        // The target is alone in its folder, so the partial files are gone once the download is
        // complete.
        Assert.Equal([target], Directory.GetFiles(Path.GetDirectoryName(target)!));

        server.Requests.Clear();
        Assert.Equal("completed", Run());
        // Gets leaves out HEAD requests, so the run may still ask about the file but must not
        // fetch its content again.
        Assert.Empty(server.Gets);
    }

    [Theory]
    [InlineData("swapped for one of the same size")]
    [InlineData("swapped for a longer one")]
    [InlineData("swapped while it arrives")]
    [InlineData("ranges are ignored")]
    [InlineData("a part is longer than it can be")]
    public void The_file_is_right_or_the_run_fails(string mood)
    {
        Put(5000, 1);
        // Leaves 3000 of the 5000 bytes behind, so every case below starts with a partial file of
        // the first content.
        server.CutAfter = 3000;
        Assert.Equal("error", Run());
        server.CutAfter = int.MaxValue;
        var file = server.Files["/a.zip"];
        switch (mood)
        {
            case "swapped for one of the same size": file = Put(5000, 2); break;
            case "swapped for a longer one": file = Put(6000, 2); break;
            // The server calls Asked before it looks the file up. A HEAD therefore still describes
            // the old content, while the GET already delivers the new one. Seed 2 gives the same
            // bytes at each GET, so the expected content stays stable.
            case "swapped while it arrives": server.Asked = method => { if (method == "GET") file = Put(5000, 2); }; break;
            case "ranges are ignored": server.KnowsRanges = false; break;
            // The partial file now has 3000 + 5000 = 8000 bytes, more than the whole file.
            default: File.AppendAllText(target + ".tmp0", new string('x', 5000)); break;
        }
        // Either ending is allowed for the first run. If it fails it must leave no target behind,
        // and the next run must succeed.
        var ends = new List<string> { Run() };
        if (ends[0] == "error")
        {
            Assert.False(File.Exists(target));
            ends.Add(Run());
        }
        Assert.Equal("completed", ends[^1]);
        Assert.Equal(file, File.ReadAllBytes(target));
    }

    [Fact]
    public void A_server_that_does_not_answer_costs_no_good_file_and_an_empty_one_is_a_file()
    {
        File.WriteAllText(target, "good");
        server.AnswersHeads = false;
        Put(5000, 1);
        Assert.Equal("error", Run());
        Assert.Equal("good", File.ReadAllText(target));
        server.AnswersHeads = true;
        // With a length of zero there is no byte to ask for, yet the run has to complete and
        // replace the old target with an empty file.
        server.Files["/a.zip"] = [];
        Assert.Equal("completed", Run());
        Assert.Equal(0, new FileInfo(target).Length);
    }

    [Fact]
    public void A_run_that_is_stopped_ends_in_one_error_on_the_main_thread()
    {
        Put(5000, 1);
        using var holds = new ManualResetEventSlim();
        using var asked = new ManualResetEventSlim();
        // Holds the server's thread inside the GET, so the stop surely comes while a request is
        // under way.
        server.Asked = method => { if (method == "GET") { asked.Set(); holds.Wait(); } };
        var manager = new DownloaderManager();
        var ends = new List<int>();
        manager.Completed += (_, _) => ends.Add(-1);
        manager.Error += (_, _) =>
        {
            ends.Add(Environment.CurrentManagedThreadId);
            // Stopping again from within the error handler must not raise a second error.
            manager.StopDownload();
        };
        _ = manager.Download(Info);
        RunUntil(() => asked.IsSet);
        manager.StopDownload();
        RunUntil(() => ends.Count > 0);
        // Releases the server thread before the events are disposed. The frames that follow would
        // show a late ending, and -1 in the list would mean a completion.
        holds.Set();
        for (var i = 0; i < 5; i++) Loop.Step();
        Assert.Equal([Environment.CurrentManagedThreadId], ends);
    }

    private DownloaderFileInfo Info => new(server.Address + "/a.zip", target);

    private byte[] Put(int size, int seed)
    {
        var bytes = new byte[size];
        // A seeded Random repeats its sequence, so the same size and seed give the same file and
        // another seed gives different content.
        new Random(seed).NextBytes(bytes);
        return server.Files["/a.zip"] = bytes;
    }

    private string Run()
    {
        var ends = new List<string>();
        using var manager = new DownloaderManager();
        manager.Completed += (_, _) => ends.Add("completed");
        manager.Error += (_, _) => ends.Add("error");
        _ = manager.Download(Info);
        RunUntil(() => ends.Count > 0);
        return Assert.Single(ends);
    }
}
