// A small player of driving music. It composes its tracks itself, so that it needs no network.
// TunefoldEmbed: mount(options), open(), close(), setVolume(v), retryAutoplay().
// Window events: "tunefold:visibility" {open}, "tunefold:volume" {volume}. Messages to the game: "state:<playing>,<progress>,<loading>".
window.TunefoldEmbed = (() => {
  // beat is in beats a minute and root is a MIDI note number. chords counts steps of the scale,
  // and scale gives the semitones above the root for its seven steps. compose later adds a file
  // field to a track.
  const tracks = [
    { name: "Pass Road", ru: "Дорога через перевал", beat: 92, root: 45, chords: [0, 5, 3, 4], scale: [0, 2, 4, 5, 7, 9, 11] },
    { name: "Night Freight", ru: "Ночной груз", beat: 84, root: 40, chords: [0, 3, 5, 4], scale: [0, 2, 3, 5, 7, 8, 10] },
    { name: "Two Lanes East", ru: "Две полосы на восток", beat: 104, root: 43, chords: [0, 4, 5, 3], scale: [0, 2, 4, 5, 7, 9, 10] },
    { name: "Diner at Dawn", ru: "Закусочная на рассвете", beat: 76, root: 47, chords: [0, 2, 3, 4], scale: [0, 2, 4, 5, 7, 9, 11] },
  ];
  const rate = 22050, bars = 16;
  const say = { en: { title: "Road radio", close: "Close", play: "Play", pause: "Pause", next: "Next track", volume: "Volume" },
                ru: { title: "Дорожное радио", close: "Закрыть", play: "Играть", pause: "Пауза", next: "Следующая", volume: "Громкость" } };
  // wanted records whether the listener asked for sound. It is kept apart from the audio element's
  // own state, because a track may still be composing or the browser may refuse to start it.
  let options, words, root, audio, current = 0, loading = false, volume = 0.7, wanted = false;

  const tell = (name, detail) => dispatchEvent(new CustomEvent(name, { detail }));
  // A missing host or a failing send is ignored, so the player also works in a plain page.
  const host = text => { try { window.host?.send(text) } catch { } };
  const $ = id => root.getElementById(id);

  async function compose(track) {
    // A track is rendered once; later calls reuse its URL, random melody included.
    if (track.file) return track.file;
    // Two spare seconds let the last notes ring out, since some run past the final bar. At 92
    // beats a minute, 64 beats last about 41.7 seconds, so about 43.7 are rendered.
    const beat = 60 / track.beat, length = bars * 4 * beat, ctx = new OfflineAudioContext(1, Math.ceil((length + 2) * rate), rate);
    const out = ctx.createDynamicsCompressor();
    out.connect(ctx.destination);
    // Turns a scale step into a frequency, with MIDI note 69 as 440 Hz. For root 45 in the first
    // track, step 9 is one octave plus scale[2] = 4, so note 61, about 277 Hz. The double
    // remainder keeps the index within 0 to 6 for negative steps too.
    const pitch = step => 440 * 2 ** ((track.root + 12 * Math.floor(step / 7) + track.scale[((step % 7) + 7) % 7] - 69) / 12);
    const note = (type, frequency, at, long, loud, soft, dark) => {
      const tone = ctx.createOscillator(), gain = ctx.createGain(), filter = ctx.createBiquadFilter();
      tone.type = type; tone.frequency.value = frequency; tone.detune.value = Math.random() * 8 - 4;
      filter.frequency.value = dark;
      gain.gain.setValueAtTime(0, at);
      gain.gain.linearRampToValueAtTime(loud, at + soft);
      // An exponential ramp cannot end at zero, so it stops at a value too quiet to notice. soft
      // must be shorter than long, or the fade would end before the rise.
      gain.gain.exponentialRampToValueAtTime(0.0008, at + long);
      tone.connect(filter).connect(gain).connect(out);
      tone.start(at); tone.stop(at + long);
    };
    const noise = ctx.createBuffer(1, rate / 4, rate);
    noise.getChannelData(0).forEach((_, i, all) => all[i] = Math.random() * 2 - 1);
    const brush = (at, loud, high) => {
      const hit = ctx.createBufferSource(), gain = ctx.createGain(), filter = ctx.createBiquadFilter();
      hit.buffer = noise; filter.type = "highpass"; filter.frequency.value = high;
      // The hit fades within 0.12 seconds, before the quarter second of noise runs out.
      gain.gain.setValueAtTime(loud, at); gain.gain.exponentialRampToValueAtTime(0.0005, at + 0.12);
      hit.connect(filter).connect(gain).connect(out); hit.start(at);
    };
    let melody = 14;
    for (let bar = 0; bar < bars; bar++) {
      const start = bar * 4 * beat, chord = track.chords[bar % 4];
      // Steps 0, 2 and 4 above the chord make a triad, raised an octave by the 7. At 4.2 beats
      // each chord overlaps the next a little, which hides the change.
      for (const third of [0, 2, 4]) note("triangle", pitch(chord + third + 7), start, 4.2 * beat, 0.09, 0.5, 900);
      for (const [at, up] of [[0, 0], [1.5, 0], [2.5, 4], [3.5, 0]]) note("sawtooth", pitch(chord + up), start + at * beat, 0.7 * beat, 0.16, 0.01, 320);
      for (let i = 0; i < 8; i++) {
        brush(start + i * beat / 2, i % 2 ? 0.03 : 0.05, 5000);
        // The first two bars have no melody. After that roughly 55 percent of the half beats get a
        // note.
        if (bar > 1 && Math.random() < 0.55) {
          // A random walk of at most two steps either way, held between 12 and 22 so that it stays
          // well above the bass.
          melody = Math.max(12, Math.min(22, melody + Math.floor(Math.random() * 5) - 2));
          // A note outside the triad is played one step higher: over chord 0, step 15 becomes 16.
          // The walk itself goes on from the unshifted value.
          const fits = [0, 2, 4].some(t => ((melody - chord - t) % 7 + 7) % 7 === 0) ? melody : melody + 1;
          note("triangle", pitch(fits), start + i * beat / 2, 0.9 * beat, 0.12, 0.01, 2400);
        }
      }
      brush(start + beat, 0.12, 1500); brush(start + 3 * beat, 0.12, 1500);
      for (const at of [0, 2]) note("sine", 55, start + at * beat, 0.22, 0.5, 0.005, 200);
    }
    const sound = (await ctx.startRendering()).getChannelData(0), bytes = new DataView(new ArrayBuffer(44 + sound.length * 2));
    const text = (at, s) => [...s].forEach((c, i) => bytes.setUint8(at + i, c.charCodeAt(0)));
    // The 44 bytes of a WAV header: mono, 16-bit PCM, little-endian. The sizes must match the
    // samples, two bytes each.
    text(0, "RIFF"); bytes.setUint32(4, 36 + sound.length * 2, true); text(8, "WAVEfmt "); bytes.setUint32(16, 16, true);
    bytes.setUint16(20, 1, true); bytes.setUint16(22, 1, true); bytes.setUint32(24, rate, true); bytes.setUint32(28, rate * 2, true);
    bytes.setUint16(32, 2, true); bytes.setUint16(34, 16, true); text(36, "data"); bytes.setUint32(40, sound.length * 2, true);
    // setInt16 wraps values out of range: 1.2 * 32767 would come out negative and crackle, so
    // samples are limited to -1 to 1 first.
    sound.forEach((v, i) => bytes.setInt16(44 + i * 2, Math.max(-1, Math.min(1, v)) * 32767, true));
    return track.file = URL.createObjectURL(new Blob([bytes], { type: "audio/wav" }));
  }

  async function play(index) {
    // Wraps round, so the track after the last is the first; adding the length lets -1 mean the
    // last.
    current = (index + tracks.length) % tracks.length;
    wanted = loading = true;
    show();
    const chosen = current, file = await compose(tracks[chosen]);
    // Composing takes time. If another track was chosen meanwhile, this call gives up and leaves
    // the player to the later one.
    if (chosen !== current) return;
    loading = false;
    // Created on the first play and reused after that. A track that ends starts the next, so the
    // list goes round until paused.
    audio ??= Object.assign(new Audio(), { onended: () => play(current + 1), onplay: show, onpause: show, ontimeupdate: show });
    audio.src = file;
    audio.volume = volume;
    // A pause pressed while composing clears wanted, and then the track is loaded but not started.
    // A refused start is swallowed and wanted stays set, which lets retryAutoplay try again.
    if (wanted) await audio.play().catch(() => { });
    show();
  }

  const playing = () => !!audio && !audio.paused && !loading;
  const toggle = () => {
    if (!audio) return play(current);
    wanted = audio.paused;
    wanted ? audio.play().catch(() => { }) : audio.pause();
  };

  function show() {
    // duration is NaN until the file's data is known, which counts as a share of 0. A language
    // without its own title falls back to name.
    const share = audio?.duration ? audio.currentTime / audio.duration : 0, title = tracks[current][options.locale] ?? tracks[current].name;
    $("name").textContent = title;
    $("bar").style.width = share * 100 + "%";
    $("toggle").textContent = playing() ? "❚❚" : "▶";
    $("toggle").title = playing() ? words.pause : words.play;
    root.querySelectorAll("li").forEach((li, i) => li.classList.toggle("now", i === current));
    // A quarter of the way through a playing track this sends "state:1,0.2500,0".
    host(`state:${playing() ? 1 : 0},${share.toFixed(4)},${loading ? 1 : 0}`);
  }

  // Sets the class and tells the page; playback goes on as it was.
  const panel = open => {
    root.querySelector(".tf-mini").classList.toggle("tf-x", open);
    tell("tunefold:visibility", { open });
  };

  return {
    mount(given) {
      options = { game: "", locale: "en", volume: 0.7, accent: "#edac2e", autoplay: false, zIndex: 10, ...given };
      words = say[options.locale] ?? say.en;
      volume = options.volume;
      const element = Object.assign(document.createElement("div"), { id: "tunefold-embed" });
      // The layer covers the window but lets clicks through; the panel turns pointer events on
      // again for itself.
      element.style.cssText = `position:fixed;inset:0;display:grid;place-items:center;pointer-events:none;z-index:${options.zIndex}`;
      document.body.append(element);
      root = element.attachShadow({ mode: "open" });
      // The accent enters the style text when CSS.supports takes it as a colour; otherwise the
      // default colour is used.
      root.innerHTML = `<style>
        .tf-mini { pointer-events: auto; width: min(440px, 90vw); padding: 22px; border-radius: 18px; font: 17px/1.4 system-ui, sans-serif;
          color: #f3eadb; background: linear-gradient(#2b231e, #1b1613); box-shadow: 0 12px 40px #0009; border: 1px solid #ffffff1c }
        h2 { margin: 0 0 14px; font-size: 22px; display: flex } h2 button { margin-left: auto }
        button { font: inherit; color: inherit; background: #4b4037; border: 0; border-radius: 10px; min-width: 48px; height: 48px; cursor: pointer }
        button:hover { filter: brightness(1.2) } #toggle { background: ${CSS.supports("color", options.accent) ? options.accent : "#edac2e"}; color: #15100d }
        .row { display: flex; gap: 10px; align-items: center; margin-top: 14px } #name { flex: 1; font-weight: 700 }
        .track { height: 6px; background: #0f0b09; border-radius: 3px; overflow: hidden } #bar { height: 100%; width: 0; background: #edac2e }
        ol { list-style: none; padding: 0; margin: 14px 0 0 } li { padding: 9px 12px; border-radius: 8px; cursor: pointer; color: #cbbeab } li:hover { background: #ffffff12 } li.now { background: #6a4322; color: #f3eadb }
        input { flex: 1; accent-color: #edac2e }</style>
        <div class="tf-mini"><h2><span></span><button id="close">✕</button></h2><div class="track"><div id="bar"></div></div>
        <div class="row"><span id="name"></span><button id="toggle"></button><button id="next">▶▶</button></div>
        <ol></ol><label class="row"><span></span><input id="volume" type="range" min="0" max="1" step="0.01"></label></div>`;
      root.querySelector("h2 span").textContent = words.title;
      root.querySelector("label span").textContent = words.volume;
      $("close").title = words.close; $("next").title = words.next;
      root.querySelector("ol").append(...tracks.map((t, i) => Object.assign(document.createElement("li"), { textContent: t[options.locale] ?? t.name, onclick: () => play(i) })));
      $("volume").value = volume;
      // The arrow keeps mount's own this, so mount must be called on the TunefoldEmbed object.
      // Moving the slider raises the volume event; a call to setVolume from the page does not.
      $("volume").oninput = () => { this.setVolume(+$("volume").value); tell("tunefold:volume", { volume }) };
      $("toggle").onclick = toggle;
      $("next").onclick = () => play(current + 1);
      $("close").onclick = () => panel(false);
      show();
      if (options.autoplay) play(Math.floor(Math.random() * tracks.length));
    },
    open: () => panel(true),
    close: () => panel(false),
    setVolume(v) {
      // Text that holds a number is converted, and what is not a number becomes 0: "0.4" gives
      // 0.4, 3 gives 1. Before the first track or before mount the value is just kept for later.
      volume = Math.max(0, Math.min(1, +v || 0));
      if (audio) audio.volume = volume;
      if (root) $("volume").value = volume;
    },
    // Acts when sound was asked for but is paused. After a pause by the listener wanted is false,
    // so nothing starts against their will.
    retryAutoplay: () => wanted && audio?.paused && audio.play().catch(() => { }),
  };
})();
