using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Quests;

/// <summary>Finds a label's size once, by a text as long as it usually has to show: so one line is written as large as the next.</summary>
public sealed class UIDialogsTextSizeFitter : Component
{
    public string TextForBestFit = "";
    public UiLabel? Text;

    /// <summary>Only what is seen has a size.</summary>
    protected override void OnStart()
    {
        UiLayout.Now();
        var (label, own) = (Text!, Text!.Text);
        label.Text = TextForBestFit;
        var size = label.FittedSize;
        if (label.IsTorn) Log.Error("Failed to generate fit size");
        (label.Text, label.FontSize, label.BestFitMin) = (own, size, 0);
    }
}
