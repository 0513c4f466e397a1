/*
 * Puts together the HTML page that hosts the player's script, and the small scripts run in it
 * later. Make joins Head, the embed script and Tail, and fills the capitalised words in Head and
 * Tail only, so the same words inside the embed script stay untouched. The page reports back
 * through window.host.send with short prefixed messages, which TruckTunefoldOverlay.Receive takes
 * apart.
 */
using System.Globalization;

namespace Pellmark.Publisher;

/// <summary>The page around the player's script.</summary>
internal static class PlayerPage
{
    /// <summary>
    /// Replaces window.Audio before the embed script runs, so that players made with it are noted.
    /// The last eight are kept, and __tfAudioNow gives the newest one that has a src.
    /// </summary>
    private const string Head = """
        <!DOCTYPE html><html><head><meta charset="utf-8"><title>Tunefold</title>
        <meta name="viewport" content="width=device-width,initial-scale=1,maximum-scale=1,user-scalable=no,viewport-fit=cover">
        <style>html,body{margin:0;height:100%;overflow:hidden;background:BACKGROUND;touch-action:manipulation}</style>
        <script>(()=>{const Made=window.Audio,recent=[];
        window.Audio=function(source){const a=source===undefined?new Made():new Made(source);recent.push(a);if(recent.length>8)recent.shift();return a};
        window.Audio.prototype=Made.prototype;
        window.__tfAudioNow=()=>recent.slice().reverse().find(a=>a.getAttribute("src"))})()</script></head><body><script>
        """;

    /// <summary>
    /// Links and pop-ups leave as "external:" messages; a blank pop-up gets a stub whose
    /// location.replace sends the address. The click listener uses composedPath to see links inside
    /// the shadow root. "ready" goes last, when the player is mounted and the listeners stand,
    /// since the game answers it with calls to TunefoldEmbed.
    /// </summary>
    private const string Tail = """
        </script><script>(()=>{const send=m=>{try{window.host.send(m)}catch(e){}};
        window.open=url=>{if(url&&url!=="about:blank"){send("external:"+url);return null}
          return{opener:null,location:{replace:to=>send("external:"+to)},close(){}}};
        addEventListener("click",e=>{const link=e.composedPath().find(n=>n.tagName==="A"&&n.target==="_blank");
          if(link){e.preventDefault();send("external:"+link.href)}},true);
        TunefoldEmbed.mount({game:"Haulvane",locale:"LOCALE",softwareVolume:false,volume:VOLUME,accent:"#edac2e",autoplay:true,attributionSource:"haulvane",zIndex:10});
        const embed=document.getElementById("tunefold-embed");
        if(embed&&embed.shadowRoot){const s=document.createElement("style");s.textContent=OVERLAY?".tf-mini:not(.tf-x){display:none!important}":"#close{display:none}";embed.shadowRoot.append(s)}
        addEventListener("tunefold:visibility",e=>send(e.detail.open?"open:1":"open:0"));
        addEventListener("tunefold:volume",e=>send("volume:"+e.detail.volume));
        send("ready")})()</script></body></html>
        """;

    /// <summary>
    /// Reports playing only if the newest audio is not paused and has data to go on with
    /// (readyState 3 or more).
    /// </summary>
    public const string RetryScript =
        "TunefoldEmbed.retryAutoplay&&TunefoldEmbed.retryAutoplay();(()=>{const a=__tfAudioNow();if(a&&!a.paused&&a.readyState>=3)host.send('tunefold:playing')})()";

    /// <param name="isOverlay">It lies over the game and shows nothing but the open panel; otherwise it has a window of its own.</param>
    public static string Make(string embedScript, bool isRussian, float volume, bool isOverlay) =>
        Head.Replace("BACKGROUND", isOverlay ? "transparent" : "#15100d")
        + embedScript.Replace("</script", "<\\/script", StringComparison.OrdinalIgnoreCase)
        + Tail.Replace("LOCALE", isRussian ? "ru" : "en").Replace("VOLUME", Number(volume)).Replace("OVERLAY", isOverlay ? "true" : "false");

    /// <summary>
    /// Number writes a point in every culture: 0,5 would reach the script as two arguments.
    /// </summary>
    public static string SetVolume(float volume) => $"TunefoldEmbed.setVolume({Number(volume)})";

    /// <summary>Always a finite number between 0 and 1.</summary>
    private static string Number(float volume) => (float.IsFinite(volume) ? Math.Clamp(volume, 0, 1) : 0).ToString("R", CultureInfo.InvariantCulture);
}
