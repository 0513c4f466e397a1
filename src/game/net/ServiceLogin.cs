/*
 * Sets the shape of an outside login: status, user id and token that outside code can only read,
 * and steps that do nothing until a subclass overrides them.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public delegate void ServiceLoginCallback();

/// <summary>An outside login that can be attached to the account of this device. A service fills in the steps.</summary>
public abstract class ServiceLogin
{
    public ServiceLoginCallback? onInit;
    public ServiceLoginCallback? onLogin;
    public ServiceLoginCallback? onLogout;

    public bool IsInitialize { get; protected set; }
    public bool IsLoggedIn { get; protected set; }
    public bool IsAttache { get; protected set; }
    public string UserId { get; protected set; } = "";
    public string Token { get; protected set; } = "";

    /// <summary>
    /// The base step returns without invoking the callback, so a caller that waits for it hears
    /// nothing unless a subclass overrides this.
    /// </summary>
    public virtual void Initialize(ServiceLoginCallback callback)
    {
    }

    public virtual void Login(ServiceLoginCallback callback)
    {
    }

    public virtual void Logout(ServiceLoginCallback callback)
    {
    }

    /// <summary>
    /// The token goes through Credentials.Hide, while the user id is printed as it is.
    /// </summary>
    public override string ToString() =>
        $" IsInit: {IsInitialize} IsLoggedIn: {IsLoggedIn} IsAttache: {IsAttache} UserId: {UserId} Token: {Credentials.Hide(Token)}";
}
