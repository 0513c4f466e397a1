/*
 * Builds the screen for spoken scenes: two dark bars, film grain, a speaker's picture, a plate
 * with his words, and keys to skip, close or start a route. Make builds the canvas and then sets
 * the parts to the state from which the opening animation starts: bars and plate folded, pictures
 * and keys faded out. UIDialogsAnimation and UIDialogsWindow share many of the same parts, among
 * them the groups of the keys. At the end the menu is moved under a stage that carries the window
 * logic.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Somebody speaks: the picture becomes a film, his words stand in its lower bar.</summary>
internal static class DialogScreen
{
    private const float BarHeight = 92;

    /// <summary>Two lines; for more the plate grows.</summary>
    private const string UsualSpeech = "Altmoos holds its lake festival soon, and there is no stage yet. The joiners are hungry.";

    public static SceneObject Make()
    {
        Piece Bar(string name, bool above) => new() { Name = name, Place = above ? Place.Across(0, BarHeight) : Place.AcrossBottom(0, BarHeight), Parts = [new UiImage { Color = Palette.Ink, TakesHits = false }] };
        Piece top = Bar("Upper bar", true), bottom = Bar("Lower bar", false);
        var grain = new Piece { Name = "Grain", Parts = [new UiImage { Material = Skin.FilmGrain, TakesHits = false }] };
        var portrait = new Picture(null) { Name = "Portrait", Place = Place.OnScreen(150, 424, 220, 220, Edge.Bottom) };
        // The radio takes exactly the portrait's place and starts hidden, so only one of the two
        // should be shown at a time. Its own UiGroup lets picture and frame fade as one.
        var radio = new Piece { Name = "Radio", Place = Place.OnScreen(150, 424, 220, 220, Edge.Bottom), IsHidden = true, Children = [new Picture(null) { Name = "Speaker" }], Parts = [new UiGroup()] };
        var name = new Text { Name = "Name", Place = Place.Across(18, 34, 250, 24), Style = TypeStyle.Name, Color = Palette.Amber };
        // The plate starts at 140 and the portrait ends at 150 + 220 = 370, so the portrait covers
        // the plate up to 230. Name and speech begin at 250, which leaves 20 free.
        var speech = new Text { Name = "Speech", Place = Place.Inset(250, 56, 150, 20), Style = TypeStyle.Body.Sized(22), AlignV = TextAlignV.Top, Wraps = true };
        var hint = new Icon("next") { Name = "Go on", Place = Place.Hung(Edge.BottomRight, 24, 20, 32, 32), Color = Palette.Amber };
        var plate = new Piece { Name = "Words", Place = Place.OnScreen(140, 500, 1000, 144, Edge.Bottom), Plate = "glass-strong", Children = [name, speech, hint] };
        var skip = new Button(Words.Capitals("label.skip")) { Name = "Skip", Place = Place.OnScreen(1096, 18, 160, 56, Edge.TopRight), Icon = "next" };
        // Who names a place offers to lead there instead.
        var close = new Button(Words.Capitals("back")) { Name = "Close", Place = Place.OnScreen(1096, 18, 160, 56, Edge.TopRight), IsHidden = true };
        // Ends at 916 + 168 = 1084, 12 before the skip and close keys, which share one place at
        // 1096.
        var route = new Button(Words.Capitals("mission.btn.startroute")) { Name = "Route", Kind = ButtonKind.Go, Icon = "route", Place = Place.OnScreen(916, 18, 168, 56, Edge.TopRight), IsHidden = true };
        // The clear image covers the whole menu and, unlike the bars and the grain, is not told to
        // let presses through. The portrait comes after the plate in the list because the two
        // overlap.
        var menu = new Piece { Name = "Menu", Parts = [new UiImage { Color = Rgba.Clear }], Children = [grain, top, bottom, plate, portrait, radio, skip, close, route] };
        var canvas = new ScreenCanvas { Name = "DialogScreen", Order = 90, Children = [menu] };
        canvas.Build(null);

        // From here the film begins.
        foreach (var bar in new[] { top, bottom }) bar.Object.Transform.LocalScale = new(1, 0, 1);
        // The bar is folded to no height, so its pivot decides from where it opens: with 1 it
        // grows downwards from its upper edge.
        top.Object.Get<UiRect>()!.Pivot = new(0.5f, 1);
        // The plate is folded in width instead, so it opens sideways.
        plate.Object.Transform.LocalScale = new Vector3(0, 1, 1);
        foreach (var graphic in new UiGraphic[] { portrait.Get<UiImage>(), name.Get<UiLabel>() }) graphic.SetFade(0);
        var (skipGroup, radioGroup) = (skip.Object.Get<UiGroup>()!, radio.Object.Get<UiGroup>()!);
        UiGroup closeGroup = close.Object.Get<UiGroup>()!, routeGroup = route.Object.Get<UiGroup>()!;
        // The keys and the radio start at 0 through their groups, which are also given to the
        // animation below. A group left out there would stay unseen unless the window raised it.
        skipGroup.Opacity = radioGroup.Opacity = closeGroup.Opacity = routeGroup.Opacity = 0;
        // The film alone fades its keys.
        foreach (var key in new[] { skip, close, route }) key.Get<ButtonLook>().Group = null;

        var grainAlpha = grain.Object.Add<UIDialogsGrainAlpha>();
        var film = new UIDialogsAnimation
        {
            CinematicLineTop = top.Object.Get<UiRect>(), CinematicLineBottom = bottom.Object.Get<UiRect>(), TextPlane = plate.Object.Get<UiRect>(), GrainAlpha = grainAlpha,
            CharacterImage = portrait.Get<UiImage>(), CharacterName = name.Get<UiLabel>(), WalkieTalkieCanvasGroup = radioGroup, SkipButtonCanvasGroup = skipGroup,
            CloseButtonCanvasGroup = closeGroup, RouteButtonCanvasGroup = routeGroup,
        };
        menu.Object.Add(film);
        // The fitter measures with the usual speech, not with the one being spoken. A longer
        // constant would change the size worked out for every speech.
        speech.Object.Add(new UIDialogsTextSizeFitter { Text = speech.Get<UiLabel>(), TextForBestFit = UsualSpeech });
        // The keywords pair a name with the tag that stands for it in a speech, such as
        // "%username%" for PlayerName. The tags must match the spelling used in the texts.
        var window = new UIDialogsWindow
        {
            _canvas = canvas.Get<UiCanvas>(), MenuObject = menu.Object, Animation = film, CharacterImage = portrait.Get<UiImage>(), CharacterName = name.Get<UiLabel>(), SpeechText = speech.Get<UiLabel>(), TextPlaneTransform = plate.Object.Get<UiRect>(),
            WalkieTalkieObject = radio.Object, WalkieTalkieImage = radio.Get<UiImage>("Speaker"), TapToContinueImage = hint.Get<UiImage>(), SkipButtonCanvasGroup = skipGroup,
            CloseButtonCanvasGroup = closeGroup, StartRoutButtonCanvasGroup = routeGroup,
            Keywords = [Word("PlayerName", "%username%"), Word("TruckName", "%truck_id%"), Word("WaypointName", "%waypoint_id%"), Word("CargoType", "%cargotype%")],
        };
        // The menu was built straight under the canvas. It gets a stage filling the canvas as its
        // new parent, and the window sits on that stage, so switching off MenuObject does not
        // switch off the window's own object.
        var stage = new SceneObject("Dialogs", canvas.Object.Transform);
        stage.Add(new UiRect().Stretch());
        menu.Object.Transform.SetParent(stage.Transform, false);
        stage.Add(window);
        canvas.Object.Add(new UIDialogsController { _window = window });
        skip.Get<UiButton>().Wired.To(window.SkipButtonPressed);
        // Closing goes the same way as skipping: both keys call SkipButtonPressed.
        close.Get<UiButton>().Wired.To(window.SkipButtonPressed);
        route.Get<UiButton>().Wired.To(window.StartRouteButtonPressed);
        return canvas.Object;
    }

    private static UIDialogsWindow.KeyWord Word(string name, string tag) => new() { Name = name, Tag = tag };
}
