using System.Collections;
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Core;

/// <summary>Compares the deploy folder with the server's manifest and fetches the archive when any table differs. Tries until it succeeds.</summary>
public sealed class DeployHelper
{
    private const string FILE_VERSION = "_version";
    private const float _maxTimeToLoadDataScheme = 10, _timeForNewTry = 3, LongestSilence = 60;
    private string _localUrl = "", _serverUrl = "", _deployVersion = "";

    private string _deployUrl => $"{_serverUrl}/static/deploy/{_deployVersion}";

    /// <summary>A file name and nothing else: it can't lead out of its folder.</summary>
    public static bool IsPlainName(string name) =>
        name.Length > 0 && name is not ("." or "..") && name.IndexOfAny(['/', '\\', ':', '\0']) < 0;

    public void Init(string localUrl, string serverUrl, string deployVersion) => (_localUrl, _serverUrl, _deployVersion) = (localUrl, serverUrl, deployVersion);

    public void LoadNewDeployFromServer(Action callback, float waitTime)
    {
        Log.Temp("[DeployHelper::LoadNewDeployFromServer] load deploy from url: {0}", _deployUrl);
        StaticCoroutine.Do(Attempt(callback, waitTime));
    }

    private IEnumerator Attempt(Action callback, float waitTime)
    {
        if (waitTime > 0) yield return Wait.RealSeconds(waitTime);
        var start = Time.RealTime;
        var request = Web.Get(_deployUrl + "/DataScheme", _maxTimeToLoadDataScheme);
        yield return request;
        if (request.Error != null) { Again(callback, "cant load data scheme: " + (Time.RealTime - start < _maxTimeToLoadDataScheme ? request.Error : "time out")); yield break; }

        string[] missing;
        try { missing = TidyAndCompare(new DataScheme(request.Text)); }
        catch (Exception e) when (e is System.Text.Json.JsonException or InvalidDataException or NotSupportedException)
        {
            Log.Error("[DeployHelper::LoadNewDeployFromServer_Cor] cant parse data scheme");
            Again(callback, $"cant parse data scheme, exception: {e.Message}");
            yield break;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Again(callback, e.Message); yield break; }

        if (missing.Length > 0)
        {
            var archive = Web.GetLong($"{_deployUrl}/{_deployVersion}.zip", LongestSilence);
            yield return archive;
            if (archive.Error != null) { Again(callback, $"cant load the tables: {archive.Error}"); yield break; }
            if (Unpack(archive.Bytes, _localUrl) is { } error) { Again(callback, $"cant unpack the tables: {error}"); yield break; }
        }
        Log.Temp("[DeployHelper::LoadNewDeployFromServer_Cor] All Deploy Loaded!!! version: {0}  time: {1}", _deployVersion, Time.RealTime - start);
        callback();
    }

    private void Again(Action callback, string error)
    {
        Log.Error("[DeployHelper::LoadNewDeployFromServer_Cor] " + error);
        LoadNewDeployFromServer(callback, _timeForNewTry);
    }

    /// <summary>Drops files that the manifest doesn't list; answers the tables that are missing or different.</summary>
    private string[] TidyAndCompare(DataScheme scheme)
    {
        if (scheme.tables.FirstOrDefault(t => !IsPlainName(t.name)) is { } odd) throw new InvalidDataException($"\"{odd.name}\" is no plain file name");
        Directory.CreateDirectory(_localUrl);
        var listed = scheme.GetAllFileName().ToHashSet();
        foreach (var file in Directory.GetFiles(_localUrl))
            if (!listed.Contains(Path.GetFileName(file))) FileIOManager.DeleteFile(file.Replace('\\', '/'));
        FileIOManager.StringConvertToFile(_deployVersion, $"{_localUrl}/{FILE_VERSION}");
        return [.. scheme.tables.Where(t => FileIOManager.FileConvertToBytes($"{_localUrl}/{t.name}") is not { } bytes || FileIOManager.CalculateMd5(bytes) != t.crc).Select(t => t.name)];
    }

    private static string? Unpack(byte[] archive, string folder)
    {
        try
        {
            Archives.Unpack(new MemoryStream(archive), folder);
            return null;
        }
        catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException) { return e.Message; }
    }
}
