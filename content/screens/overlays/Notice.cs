using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Says over its screen why something is not possible; any tap folds it away.</summary>
internal sealed class Notice : Piece
{
    public Notice() => IsHidden = true;

    public Place Strip { get; init; } = Place.Hung(Edge.Center, 0, 0, 560, 128);

    /// <summary>When it is built.</summary>
    public T Wire<T>() where T : UIBlockWindow, new()
    {
        var window = new T { _back = Object.Get<UiRect>(), _window = Get<UiRect>("Strip"), _content = Get<UiRect>("Content").Object, _text = Get<UiLabel>("Title"), _text2 = Get<UiLabel>("Text") };
        Object.Add(window);
        return window;
    }

    protected override void Make(SceneObject o) => new Popup { Name = "Strip", Place = Strip }.Build(o.Transform);
}
