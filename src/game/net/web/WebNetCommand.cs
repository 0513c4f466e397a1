using System.Collections;
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>
/// One signed request to the deploy web server. Set it up, add its data and send it; one of the two callbacks
/// tells the end, on the main thread. A scene load ends a waiting command without any.
/// </summary>
public class WebNetCommand
{
    public string url = "";
    public string secret = HaulvanePrivateConfig.CommandSecret;
    public string cmd = "";
    public int seq;

    /// <summary>Sends the time of the request.</summary>
    public bool sendTs;

    /// <summary>1 signs the time, 2 the command and the time; anything else sends no signature.</summary>
    public int sigType;
    public bool sendPlatform;

    /// <summary>Tries again after a pause, for ever, where nothing sensible came back.</summary>
    public bool resend;

    /// <summary>Real seconds until an attempt is given up.</summary>
    public float maxSendTime = 5;

    /// <summary>Seconds of game time before the next attempt.</summary>
    public float resendTime = 1;

    /// <summary>The answer by its names, and as it came.</summary>
    public Action<IReadOnlyDictionary<string, object?>, byte[]>? callbackSuccess;

    /// <summary>Whether the web failed (or else the server refused), the error, and the server's status.</summary>
    public Action<bool, string, int>? callbackError;

    private readonly AmfObject amfRequest = new();

    /// <summary>A value under a name that is there already takes its place.</summary>
    public void AddData(string name, object? value) => amfRequest.Properties[name] = value;

    /// <summary>The request leaves inside the call. The routine ends with the command, also when no callback tells of it.</summary>
    /// <remarks>Neither the body nor the signature may be logged.</remarks>
    public Routine Send() => StaticCoroutine.Do(CoroutineWebRequest());

    private IEnumerator CoroutineWebRequest()
    {
        while (true)
        {
            AddEnvelope();
            if (!TryEncode(out var body)) yield break;

            using (var request = new CommandPost(url, body))
            {
                var limit = resend || callbackError != null ? Time.RealTime + maxSendTime : double.PositiveInfinity;
                bool late;
                do
                {
                    yield return null;
                    late = Time.RealTime > limit;
                }
                while (!late && !request.IsDone);

                if (late) Fail("TimeOut", "TimeOut");
                else if (Finish(request)) yield break;
            }

            if (!resend) yield break;
            if (resendTime > 0) yield return Wait.Seconds(resendTime);
        }
    }

    private void AddEnvelope()
    {
        if (cmd.Length > 0) AddData("cmd", cmd);
        if (seq > 0) AddData("seq", seq);

        var seconds = Utility.TimeLong;
        if (sendTs) AddData("ts", (double)seconds);

        var time = seconds.ToString(CultureInfo.InvariantCulture);
        if (sigType is 1 or 2) AddData("sig", Md5.Sum((sigType == 2 ? cmd : "") + time + secret));
        if (sendPlatform) AddData("pf", "ANDROID");
    }

    private bool TryEncode(out byte[] body)
    {
        try
        {
            body = AmfHelper.Write(amfRequest);
            return true;
        }
        catch (AmfException e)
        {
            body = [];
            Log.Error("[WebNetCommand::CoroutineWebRequest] EXCEPTION: {0}", e.Message);
            callbackError?.Invoke(true, e.Message, 0);
            return false;
        }
    }

    /// <summary>False when another attempt may do better.</summary>
    private bool Finish(CommandPost request)
    {
        if (request.Error is { } error)
        {
            Fail("WebError", error, "  error: " + error);
            return false;
        }

        if (!TryDecode(request.Answer, out var answer) || answer.Count == 0)
        {
            Fail("ParseError", "ParseError");
            return false;
        }

        Log.Temp("[WebNetCommand::CoroutineWebRequest] Response! Cmd: {0}  url: {1}", cmd, url);
        if (!answer.TryGetValue("status", out var status))
        {
            Fail("StatusError", "StatusError");
            return false;
        }

        if (status is not int code || (answer.GetValueOrDefault("error") ?? "EmptyError") is not string reason)
        {
            Fail("ParseError", "ParseError");
            return false;
        }

        ProcessResponse(code, reason, answer, request.Answer);
        return true;
    }

    private void ProcessResponse(int status, string error, IReadOnlyDictionary<string, object?> answer, byte[] bytes)
    {
        if (status == 0)
        {
            callbackSuccess?.Invoke(answer, bytes);
            return;
        }

        var action = callbackError != null ? " Error Callback" : "Ignor";
        Log.Error($"[WebNetCommand::ProcessResponse] ServerError.{action}. Cmd: {cmd}  url: {url}  status: {status}  error: {error}");
        callbackError?.Invoke(false, error, status);
    }

    private static bool TryDecode(byte[] bytes, out IReadOnlyDictionary<string, object?> answer)
    {
        try
        {
            answer = AmfHelper.ReadDictionary(bytes);
            return true;
        }
        catch (AmfException e)
        {
            answer = new Dictionary<string, object?>();
            Log.Error("[WebNetCommand::CoroutineWebRequest] EXCEPTION: {0}", e.Message);
            return false;
        }
    }

    private void Fail(string kind, string error, string detail = "")
    {
        var action = resend ? "Resend" : callbackError != null ? "Error Callback" : "Ignor";
        Log.Error($"[WebNetCommand::CoroutineWebRequest] {kind}. {action}. Cmd: {cmd}  url: {url}{detail}");
        if (!resend) callbackError?.Invoke(true, error, 0);
    }
}

/// <summary>The same command under the name that the data deploy knows it by.</summary>
public sealed class AMFCommand : WebNetCommand;
