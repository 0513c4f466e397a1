using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>A part of a screen that comes and goes, outside the window stack.</summary>
public abstract class GamePanel : Component
{
    public bool isShow { get; private set; }

    public virtual void Init() => AddListener();

    public virtual void AddListener() { }
    public virtual void RemoveListener() { }

    public virtual void Show() => SetActive(true);
    public virtual void Hide() => SetActive(false);

    protected override void OnEnable() => isShow = true;
    protected override void OnDisable() => isShow = false;
    protected override void OnDestroy() => RemoveListener();

    private void SetActive(bool active) { if (this.Exists()) Object.SetActive(active); }
}

/// <summary>Panels that are stored inactive do their set-up once with this one.</summary>
public sealed class GamePanelInit : Component
{
    public List<SceneObject> _panels = [];

    protected override void OnWake() { foreach (var panel in _panels) panel.SetActive(true); }
}

/// <summary>A plain window that nothing else keeps track of.</summary>
public abstract class UIWindow : Component
{
    public virtual void Show() { if (this.Exists()) Object.SetActive(true); }
    public virtual void Hide() { if (this.Exists()) Object.SetActive(false); }
    public virtual void Open() => Show();
}
