using System.Text.RegularExpressions;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Admin;

/// <summary>A title in a long list, and the id of what it stands for.</summary>
public sealed class DropdownItem(string title, int place, int realId)
{
    public string Title => title;

    /// <summary>Its place in the whole list.</summary>
    public int dropdownId => place;
    public int RealId => realId;

    public bool CheckTitle(string other) => title.Equals(other, StringComparison.OrdinalIgnoreCase);
}

/// <summary>Picks one thing out of a long table: by the list, or by writing a part of its name, which may be a pattern.</summary>
public abstract class UIDropdownController : Component
{
    private static readonly TimeSpan mostSearch = TimeSpan.FromMilliseconds(50);

    public UIDropdownSearchBar? _uiDropdownSearchBar;
    protected readonly List<DropdownItem> _dropdownItems = [];

    /// <summary>The whole list, with what is current chosen.</summary>
    public virtual void Show()
    {
        _dropdownItems.Clear();
        var titles = GetOptions();
        _uiDropdownSearchBar!.Set(titles, GetDropdownIdByTitle(GetRealActiveDropdownItem()));
        _uiDropdownSearchBar.Close();
    }

    /// <summary>Fills the items and answers their titles.</summary>
    protected abstract List<string> GetOptions();
    protected abstract void DropdownChange(DropdownItem dropdownItem);

    /// <summary>The title of what is current; "" without one.</summary>
    protected abstract string GetRealActiveDropdownItem();

    public void OnDropdownChange()
    {
        if (!_uiDropdownSearchBar!.isDropdownChange) return;
        _uiDropdownSearchBar.ResetInputField();
        if (GetDropdownItemByTitle(_uiDropdownSearchBar.Input) is { } item) DropdownChange(item);
        _uiDropdownSearchBar.Close();
    }

    public void OnEndEdit()
    {
        var typed = _uiDropdownSearchBar!.Input;
        if (GetDropdownItemByTitle(typed) is { } item)
        {
            DropdownChange(item);
            _uiDropdownSearchBar.SetCurrent(item.dropdownId);
            return;
        }
        if (SortDropdown(typed) is not { } found) return;
        if (found.Count == 0) { _uiDropdownSearchBar.ResetInputField(); return; }
        _uiDropdownSearchBar.SetSearchDropdown(found);
        _uiDropdownSearchBar.Open();
    }

    public DropdownItem? GetDropdownItemByTitle(string title) => _dropdownItems.Find(i => i.CheckTitle(title));
    public DropdownItem? GetDropdownItemByRealId(int realId) => _dropdownItems.Find(i => i.RealId == realId);
    public int GetDropdownIdByTitle(string title) => GetDropdownItemByTitle(title)?.dropdownId ?? 0;

    /// <summary>The titles that match; null when the text is no pattern, or takes too long.</summary>
    public List<string>? SortDropdown(string sortText)
    {
        try
        {
            var pattern = new Regex(sortText, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant, mostSearch);
            return [.. _dropdownItems.Select(i => i.Title).Where(title => pattern.IsMatch(title))];
        }
        catch (Exception e) when (e is RegexParseException or RegexMatchTimeoutException)
        {
            Log.Error("The search stops: " + e.Message);
            return null;
        }
    }

    protected override void OnWake() => _uiDropdownSearchBar!.onDestroyOptions += ResetOptions;

    protected override void OnEnable() => Show();

    protected override void OnDestroy() => _uiDropdownSearchBar!.onDestroyOptions -= ResetOptions;

    /// <summary>One more title; answers it.</summary>
    protected string Add(string title, int realId)
    {
        _dropdownItems.Add(new(title, _dropdownItems.Count, realId));
        return title;
    }

    /// <summary>After a search the whole list comes back.</summary>
    protected void ResetOptions()
    {
        if (!_uiDropdownSearchBar!.isSearchDropdown) return;
        _uiDropdownSearchBar.isSearchDropdown = false;
        _uiDropdownSearchBar.Set([.. _dropdownItems.Select(i => i.Title)], GetDropdownIdByTitle(GetRealActiveDropdownItem()));
    }
}

/// <summary>A dropdown with a field to search in it.</summary>
public sealed class UIDropdownSearchBar : UiDropdown
{
    public UiTextField? _inputField;

    /// <summary>Off while code chooses.</summary>
    [NotScene] public bool isDropdownChange = true;

    /// <summary>Only what was found is in the list.</summary>
    [NotScene] public bool isSearchDropdown;

    public event Action? onDestroyOptions;

    public string Input => _inputField!.Text;

    public void Set(List<string> newOptions, int current)
    {
        SetDropdown(newOptions);
        SetCurrent(current);
    }

    public void SetDropdown(List<string> newOptions) => Options = newOptions;

    public void SetCurrent(int current)
    {
        Quietly(() => Value = current);
        ResetInputField();
    }

    public void ResetInputField() => _inputField!.Text = Value >= 0 && Value < Options.Count ? Options[Value] : "";

    /// <summary>None of them is chosen, so that the first can be.</summary>
    public void SetSearchDropdown(List<string> newOptions)
    {
        isSearchDropdown = true;
        Quietly(() => (Options, Value) = (newOptions, -1));
    }

    public override void Close()
    {
        var wasOpen = IsOpen;
        base.Close();
        if (wasOpen) onDestroyOptions?.Invoke();
    }

    private void Quietly(Action change)
    {
        var before = isDropdownChange;
        isDropdownChange = false;
        try { change(); }
        finally { isDropdownChange = before; }
    }
}
