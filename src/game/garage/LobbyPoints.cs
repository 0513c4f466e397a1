/*
 * Answers where a vehicle stands and from where the camera looks, for each window of the garage.
 * LobbyPoints picks by window type and, for most vehicle places, by truck form; LobbyCamera flies
 * to its poses and fields of view. StylingPoint gives the closer views, which
 * LobbyCamera.ZoomCamera asks for by styled part. The places are scene transforms, read anew at
 * each call.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Garage;

/// <summary>Where the camera stands and how wide it looks.</summary>
public sealed class LobbyCameraPoint : Component
{
    /// <summary>
    /// LobbyCamera.SetCamera tweens the camera to this value while it flies to the point.
    /// </summary>
    public float FiledOfView = 60;
}

/// <summary>A pose of the garage's camera in the world.</summary>
public readonly record struct CameraPosition(Vector3 Position, Quaternion Rotation)
{
    public CameraPosition(float x, float y, float z, float turnX, float turnY, float turnZ, float turnW) : this(new(x, y, z), new(turnX, turnY, turnZ, turnW)) { }
}

/// <summary>The places of the garage: one for each screen's vehicle, one for its camera.</summary>
public sealed class LobbyPoints : Component
{
    public Transform? _lobbyTruckPosition_EU, _lobbyTruckPosition_AM, _stylingTruckPosition_EU, _stylingTruckPosition_AM;
    public Transform? _upgradeTruckPosition_EU, _upgradeTruckPosition_AM, _trailerTruckPosition;
    public LobbyCameraPoint? _lobbyCameraPosition, _shopCameraPosition, _stylingCameraPosition, _upgradeCameraPosition, _trailerCameraPosition;
    public LobbyStylingRotation? _lobbyStylingRotation;

    /// <summary>
    /// SHOP_TRUCK falls to the default, so a truck in the shop stands where it does in the lobby
    /// and only the camera's point differs. The trailer has one place for both forms.
    /// </summary>
    public Transform GetTruckPosition(WindowType window, TruckForm form)
    {
        var american = form == TruckForm.AMERICAN;
        return (window switch
        {
            WindowType.SHOP_TRAILER => _trailerTruckPosition,
            WindowType.SHOP_UPGRADE => american ? _upgradeTruckPosition_AM : _upgradeTruckPosition_EU,
            WindowType.STYLING => american ? _stylingTruckPosition_AM : _stylingTruckPosition_EU,
            _ => american ? _lobbyTruckPosition_AM : _lobbyTruckPosition_EU,
        })!;
    }

    /// <summary>
    /// While a part is zoomed in on, STYLING yields that part's pose instead of the screen's fixed
    /// point, so a camera sent back after a drag returns to the part.
    /// </summary>
    public CameraPosition GetCameraPosition(WindowType window) =>
        window == WindowType.STYLING && _lobbyStylingRotation is { CurrentState: StylingState.Styling } zoomed
            ? zoomed.StylingCameraPosition
            : new(PointOf(window).Transform.Position, PointOf(window).Transform.Rotation);

    /// <summary>
    /// Taken from the window's fixed point even while a styled part supplies the pose.
    /// </summary>
    public float GetCameraFiledOfView(WindowType window) => PointOf(window).FiledOfView;

    private LobbyCameraPoint PointOf(WindowType window) => (window switch
    {
        WindowType.SHOP_TRUCK => _shopCameraPosition,
        WindowType.SHOP_TRAILER => _trailerCameraPosition,
        WindowType.SHOP_UPGRADE => _upgradeCameraPosition,
        WindowType.STYLING => _stylingCameraPosition,
        _ => _lobbyCameraPosition,
    })!;
}

/// <summary>From where each part that can be styled is seen best.</summary>
public sealed class StylingPoint : Component
{
    public Transform? _weelsPositionEU, _weelsPositionAM, _bullbarPositionEU, _bullbarPositionAM, _lightbarPosition;
    public Transform? _vinylPositionEU, _vinylPositionAM, _skinPosition, _colorPosition;

    /// <summary>
    /// Null for a type without a view; ZoomCamera then returns before it moves anything. Wheels on
    /// an AMERICAN truck give _weelsPositionAM, on any other form _weelsPositionEU, while light
    /// bars, skins and colour ignore the form.
    /// </summary>
    public Transform? CameraPosition(StylingType type, TruckForm form)
    {
        var american = form == TruckForm.AMERICAN;
        return type switch
        {
            StylingType.Wheels => american ? _weelsPositionAM : _weelsPositionEU,
            StylingType.Bullbars => american ? _bullbarPositionAM : _bullbarPositionEU,
            StylingType.LightBars => _lightbarPosition,
            StylingType.Vinyl => american ? _vinylPositionAM : _vinylPositionEU,
            StylingType.Skins => _skinPosition,
            StylingType.Colour => _colorPosition,
            _ => null,
        };
    }

    public Transform? ZoomTransform(StylingType type, TruckForm form) => CameraPosition(type, form);
}
