using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>A header, a text and a bar for work that goes on; each may be missing.</summary>
public sealed class ProjectUpdateProgress : Component
{
    public UiLabel? _header, _progress;
    public UiSlider? _slider;

    public void SetEnable(bool header, bool progress, bool slider)
    {
        _header?.Object.SetActive(header);
        _progress?.Object.SetActive(progress);
        _slider?.Object.SetActive(slider);
    }

    public void SetHeader(string value) { if (_header != null) _header.Text = value; }
    public void SetText(string value) { if (_progress != null) _progress.Text = value; }
    public void SetProgress(float value) { if (_slider != null) _slider.Value = value; }
}

public sealed class ProjectUpdaterInstaller : Installer
{
    public ProjectUpdateProgress? _progress;
    public override void InstallBindings() => Container.Bind(_progress);
}
