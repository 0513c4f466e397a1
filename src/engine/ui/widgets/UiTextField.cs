namespace Haulvane.Engine;

/// <summary>Characters that a text field lets in.</summary>
public enum TextFilter { Any, Digits, LatinAndDigits }

/// <summary>
/// One line to write. It has the keyboard while focused; Enter, Escape or a press elsewhere end the editing. Text longer than the label's
/// parent moves under the caret; a <see cref="UiClip"/> there cuts it off.
/// </summary>
public sealed class UiTextField : Component, IPointerTarget
{
    private const float CaretWidth = 2;

    /// <summary>The one that letters go to. The one before it hears of that a frame later.</summary>
    private static UiTextField? writing;

    public UiLabel? Label;

    /// <summary>0: any.</summary>
    public int MaxLength;

    public TextFilter Filter;

    /// <summary>Shown while the text is empty.</summary>
    public UiLabel? Hint;

    /// <summary>Shown while it is being written.</summary>
    public SceneObject? Mark;

    /// <summary>Listeners that belong to the content; they are given the new value.</summary>
    public Wiring Wired = new(), WiredEnd = new();
    [NotScene] public Action<string>? Changed, Ended;

    /// <summary>The player pressed Enter; <see cref="Ended"/> follows.</summary>
    [NotScene] public Action<string>? Confirmed;
    [Scene] private string text = "";
    private int caret, anchor;
    private float moved;
    private UiImage? mark;

    protected internal override int Order => -500;

    public string Text
    {
        get => text;
        set
        {
            if (MaxLength > 0) value = Cut(value, MaxLength);
            if (text == value) return;
            text = value;
            (caret, anchor) = (Math.Min(caret, text.Length), Math.Min(anchor, text.Length));
            Show();
            Wired.Raise(value);
            Guard.Raise(Changed, value, this);
        }
    }

    public bool IsFocused { get; private set; }

    public void Focus()
    {
        if (IsFocused) return;
        UiPointers.Select(Object);
        IsFocused = true;
        writing = this;
        NativeWindow.LetCompose(true);
        caret = anchor = text.Length;
        Show();
    }

    public void SelectAll() { Focus(); (anchor, caret) = (0, text.Length); }

    /// <summary>Ends the editing.</summary>
    public void Leave()
    {
        if (!IsFocused) return;
        IsFocused = false;
        if (writing == this)
        {
            writing = null;
            NativeWindow.LetCompose(false);
        }
        Show();
        WiredEnd.Raise(text);
        Guard.Raise(Ended, text, this);
    }

    protected internal override void OnEnable() => Show();
    protected internal override void OnDisable() => Leave();
    protected internal override void OnFocus(bool focused) { if (!focused) Leave(); }

    protected internal override void OnFrame()
    {
        if (!IsFocused) return;
        if (UiPointers.Selected != Object) { Leave(); return; }
        if (Input.Typed.Length > 0) Insert(Input.Typed);
        if (IsCommanded) ReadShortcuts(); else ReadKeys();
        var (confirms, ends) = (Input.Pressed(Key.Enter), Input.Pressed(Key.Escape));
        // Whatever is typed here steers nothing else.
        for (var key = Key.None; key <= Key.RightSuper; key++) Input.Take(key);
        if (confirms) Guard.Raise(Confirmed, text, this);
        if (confirms || ends) Leave(); else ShowCaret();
    }

    bool IPointerTarget.Takes(PointerKind kind) => kind is PointerKind.Down or PointerKind.Click;

    void IPointerTarget.Tell(PointerKind kind, PointerEvent e)
    {
        if (kind != PointerKind.Down || !UiNode.IsUsable(this)) return;
        Focus();
        if (Label != null) caret = anchor = UiText.CharacterAt(Label, Label.Rect.FromScreen(e.Position).X);
    }

    /// <summary>On a Mac by Cmd too.</summary>
    private static bool IsCommanded => IsDown(Key.LeftControl) || IsDown(Key.RightControl) || OperatingSystem.IsMacOS() && (IsDown(Key.LeftSuper) || IsDown(Key.RightSuper));

    /// <summary>Also for less than a slow frame.</summary>
    private static bool IsDown(Key key) => Input.Held(key) || Input.Pressed(key);

    private void ReadShortcuts()
    {
        if (Input.Pressed(Key.A)) SelectAll();
        if (anchor != caret && (Input.Pressed(Key.C) || Input.Pressed(Key.X))) Clipboard.Text = text[Math.Min(anchor, caret)..Math.Max(anchor, caret)];
        if (Input.Pressed(Key.X)) Insert("");
        if (Input.Pressed(Key.V) && Clipboard.Text is { Length: > 0 } copied) Insert(copied);
    }

    private void ReadKeys()
    {
        if (Input.Repeated(Key.Backspace)) Delete(-1);
        if (Input.Repeated(Key.Delete)) Delete(1);
        if (Input.Repeated(Key.Left)) Move(Step(-1));
        if (Input.Repeated(Key.Right)) Move(Step(1));
        if (Input.Pressed(Key.Home)) Move(0);
        if (Input.Pressed(Key.End)) Move(text.Length);
    }

    private void Insert(string typed)
    {
        var clean = string.Concat(typed.Where(IsLetIn));
        var (from, to) = (Math.Min(anchor, caret), Math.Max(anchor, caret));
        var room = MaxLength > 0 ? Math.Max(0, MaxLength - (text.Length - (to - from))) : int.MaxValue;
        clean = Cut(clean, room);
        var next = text[..from] + clean + text[to..];
        caret = anchor = from + clean.Length;
        Text = next;
    }

    private bool IsLetIn(char c) => Filter switch
    {
        TextFilter.Digits => char.IsAsciiDigit(c),
        TextFilter.LatinAndDigits => char.IsAsciiLetterOrDigit(c),
        _ => !char.IsControl(c),
    };

    /// <summary>Never between the two halves of a character.</summary>
    private static string Cut(string text, int length) =>
        text.Length <= length ? text : text[..(length > 0 && char.IsHighSurrogate(text[length - 1]) ? length - 1 : length)];

    private void Delete(int way)
    {
        if (anchor == caret) anchor = Step(way);
        Insert("");
    }

    private void Move(int to)
    {
        caret = to;
        if (!Input.Held(Key.LeftShift) && !Input.Held(Key.RightShift)) anchor = to;
    }

    /// <summary>Past both halves of a character beyond the basic plane.</summary>
    private int Step(int way)
    {
        var next = Math.Clamp(caret + way, 0, text.Length);
        return next > 0 && next < text.Length && char.IsLowSurrogate(text[next]) ? next + way : next;
    }

    private void Show()
    {
        if (Label != null) (Label.Rich, Label.Text) = (false, text);
        Hint?.Object.SetActive(text.Length == 0);
        Mark?.SetActive(IsFocused);
        ShowCaret();
    }

    /// <summary>A line at the place of writing, or a veil over what is selected.</summary>
    private void ShowCaret()
    {
        if (Label == null) return;
        if (!IsFocused)
        {
            mark?.Object.SetActive(false);
            MoveText(0);
            return;
        }
        mark ??= MakeMark(Label);
        mark.Object.SetActive(true);
        float from = PlaceOf(Math.Min(anchor, caret)), to = PlaceOf(Math.Max(anchor, caret));
        var blinks = from == to && Time.UnscaledNow % 1 > 0.5;
        mark.Color = Label.Color.Fade(from != to ? 0.3f : blinks ? 0 : 1);
        mark.Rect.Hang(0, 0.5f, from, 0, MathF.Max(CaretWidth, to - from), Label.FontSize * 1.2f);
        var (at, room) = (caret == Math.Min(anchor, caret) ? from : to, Label.Rect.Size.X - CaretWidth);
        if (room <= 0) return;
        // What was moved out stays out until the caret gets there, or until there is room for it.
        var least = MathF.Max(0, at - room);
        MoveText(MathF.Min(Math.Clamp(moved, least, at), MathF.Max(least, PlaceOf(text.Length) - room)));
    }

    private float PlaceOf(int character) => UiText.PlaceOf(Label!, character) - Label!.Rect.Rect.X;

    private void MoveText(float by)
    {
        if (moved == by) return;
        Label!.Rect.Anchored.X += moved - by;
        moved = by;
    }

    private static UiImage MakeMark(UiLabel label)
    {
        var o = new SceneObject("Caret", label.Transform);
        o.Add<UiRect>();
        return (UiImage)o.Add(new UiImage { TakesHits = false });
    }
}
