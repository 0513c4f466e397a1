/*
 * Binds the map's controller, rule, marker managers and journal controller in the container, from
 * which injected members are filled; the field values are read during InstallBindings, so they
 * must be set before it runs.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Map;

/// <summary>Lets the components of a world find the parts of its large map.</summary>
public sealed class UIMapInstaller : Installer
{
    public UIMapController? _uiMapController;
    public MapRule? _mapRule;
    public UIMapMarkerWindowManager? _markerWindowManager;
    public UIMapMarkersManager? _UIMapMarkersManager;
    public MapMarkersManager? _mapMarkersManager;
    public UIMapjournalController? _UIMapjournalController;

    public override void InstallBindings()
    {
        Container.Bind(_uiMapController);
        Container.Bind(_mapRule);
        Container.Bind(_markerWindowManager);
        Container.Bind(_UIMapMarkersManager);
        Container.Bind(_mapMarkersManager);
        Container.Bind(_UIMapjournalController);
    }
}
