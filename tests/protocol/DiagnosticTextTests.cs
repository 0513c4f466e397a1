/*
 * Pins down the text that ToString gives for protocol messages, as pairs of a message and its
 * expected text, so that logs stay readable without giving away passwords, tokens or whole device
 * ids.
 */
using Google.Protobuf;

namespace Haulvane.Protocol.Tests;

public class DiagnosticTextTests
{
    /// <summary>
    /// Ends in cdef, the four characters that the masked form still shows.
    /// </summary>
    private const string Uuid = "0123456789abcdef0123456789abcdef";

    /// <summary>
    /// The first group covers form: unset fields are left out, an enum value without a name appears
    /// as its number, 64-bit numbers are quoted, and a nested message that is set but empty still
    /// shows. The second covers masking, which also reaches into nested messages and adds nothing
    /// for a secret that isn't set.
    /// </summary>
    [Fact]
    public void TextShowsWhatIsSetAndHidesSecrets()
    {
        (IMessage Message, string Text)[] cases =
        [
            (new SM_ENTER_ROAD_DATA(), "{ }"),
            (new SM_SYSTEM_MESSAGE_DATA { MessageId = SM_SYSTEM_MESSAGE_DATA.Types.MessageId.NotEnoughMoney }, """{ "messageId": "NOT_ENOUGH_MONEY" }"""),
            (new SM_SYSTEM_MESSAGE_DATA { MessageId = (SM_SYSTEM_MESSAGE_DATA.Types.MessageId)99 }, """{ "messageId": 99 }"""),
            (new SM_PONG_DATA { ServerTime = 987 }, """{ "serverTime": "987" }"""),
            (new SM_DAILY_ONLINE_REWARD_DATA { RewardTime = { 5, 15 }, RewardStatus = { 1, 0 } }, """{ "rewardTime": [ 5, 15 ], "rewardStatus": [ 1, 0 ] }"""),
            (new SM_ITEM_ADD_DATA { ItemInfo = new ItemInfo() }, """{ "itemInfo": { } }"""),
            (new SM_PLAYER_STAT_CHANGE_DATA { StatId = 2, Value = 1.5f }, """{ "statId": 2, "value": 1.5 }"""),

            (new CM_SERVER_LIST_DATA { DeviceUUID = Uuid }, """{ "deviceUUID": "***cdef" }"""),
            (new CM_ACCOUNT_LOGIN_DATA { Uuid = Uuid, AccountId = 5, Password = "secret" }, """{ "uuid": "***cdef", "accountId": "5", "password": "***" }"""),
            (new CM_ACCOUNT_LOGIN_DATA { AccountId = 5 }, """{ "accountId": "5" }"""),
            (new SM_ACCOUNT_LOGIN_DATA { Password = "secret" }, """{ "password": "***" }"""),
            (new SM_GET_FAT_SAVE_DATA { Account = new SM_ACCOUNT_LOGIN_DATA { Password = "secret" } }, """{ "account": { "password": "***" } }"""),
            (new CM_ACCOUNT_ATTACH_FACEBOOK_DATA { AccessToken = "secret" }, """{ "accessToken": "***" }"""),
            (new CM_ACCOUNT_ATTACH_GMAIL_DATA { AccessToken = "secret" }, """{ "accessToken": "***" }"""),
            (new CM_ENABLE_NOTIFICATIONS_DATA { PushToken = "secret" }, """{ "pushToken": "***" }"""),
        ];

        foreach (var (message, text) in cases)
        {
            Assert.Equal(text, message.ToString());
        }
    }
}
