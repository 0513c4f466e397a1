/*
 * Decides what protobuf prints for messages that carry secrets: the library's diagnostic text asks
 * ToDiagnosticString of a message that implements the interface. Each method copies the message,
 * masks fields in the copy through Credentials and formats that, so the message to be sent keeps
 * its real values. Fields not named here are printed as they are, so a new secret field needs its
 * own line.
 */
using Google.Protobuf;

namespace Haulvane.Protocol;

// A copy with its secrets hidden is printed by the ordinary formatter:
// the diagnostic one would come back to ToDiagnosticString for ever.

public sealed partial class CM_SERVER_LIST_DATA : ICustomDiagnosticMessage
{
    public string ToDiagnosticString() => JsonFormatter.Default.Format(
        new CM_SERVER_LIST_DATA(this) { DeviceUUID = Credentials.HideDevice(DeviceUUID) });
}

public sealed partial class CM_ACCOUNT_LOGIN_DATA : ICustomDiagnosticMessage
{
    /// <summary>
    /// A uuid ending in 4f2a with more than 8 characters shows as ***4f2a, a shorter one as ***.
    /// Protobuf strings are never null, so their length can be read.
    /// </summary>
    public string ToDiagnosticString() => JsonFormatter.Default.Format(
        new CM_ACCOUNT_LOGIN_DATA(this)
        {
            Uuid = Credentials.HideDevice(Uuid),
            Password = Credentials.Hide(Password),
        });
}

public sealed partial class SM_ACCOUNT_LOGIN_DATA : ICustomDiagnosticMessage
{
    public string ToDiagnosticString() => JsonFormatter.Default.Format(
        new SM_ACCOUNT_LOGIN_DATA(this) { Password = Credentials.Hide(Password) });
}

public sealed partial class CM_ACCOUNT_ATTACH_FACEBOOK_DATA : ICustomDiagnosticMessage
{
    public string ToDiagnosticString() => JsonFormatter.Default.Format(
        new CM_ACCOUNT_ATTACH_FACEBOOK_DATA(this) { AccessToken = Credentials.Hide(AccessToken) });
}

public sealed partial class CM_ACCOUNT_ATTACH_GMAIL_DATA : ICustomDiagnosticMessage
{
    public string ToDiagnosticString() => JsonFormatter.Default.Format(
        new CM_ACCOUNT_ATTACH_GMAIL_DATA(this) { AccessToken = Credentials.Hide(AccessToken) });
}

public sealed partial class CM_ENABLE_NOTIFICATIONS_DATA : ICustomDiagnosticMessage
{
    public string ToDiagnosticString() => JsonFormatter.Default.Format(
        new CM_ENABLE_NOTIFICATIONS_DATA(this) { PushToken = Credentials.Hide(PushToken) });
}
