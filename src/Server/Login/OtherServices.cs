using OvrinProtocol;
using Server.Web;

namespace Server.Login;

/// <summary>
/// What only makes sense with a sign-in through another company, whose proofs nobody here can confirm. It is
/// refused with the code for which the game has words of its own in each case, and after which it goes on.
/// </summary>
[Family]
static class OtherServices
{
    static Refusal Unknown => new(Refusal.Silently);

    public static FindPlatformIdLinkedPlatformResponse Find(Call call, FindPlatformIdLinkedPlatformRequest request) =>
        throw Unknown;

    public static GuestToConvertPlatformResponse Convert(Call call, GuestToConvertPlatformRequest request) =>
        throw Unknown;

    public static LinkAccountResponse Link(Call call, LinkAccountRequest request) => throw Unknown;

    public static ChangeAccountResponse Change(Call call, ChangeAccountRequest request) => throw Unknown;

    /// <summary>There is nothing to cancel: a guest's account is gone as soon as he leaves.</summary>
    public static CancelLeaveGameResponse CancelLeaving(Call call, CancelLeaveGameRequest request) => throw Unknown;
}
