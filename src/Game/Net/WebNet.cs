using OvrinProtocol;

namespace Game.Net;

/// <summary>
/// The game server's operations: Req… asks for something, Res… takes up what comes back. They stand in Calls, a file
/// for each family. <see cref="ReplyHandlers{T}"/> tells how a reply finds its operation.
/// </summary>
public sealed partial class WebNet : ProtoWebParser
{
    protected override void OnRefused(MsgID id, ErrorCode code)
    {
        var isUntold = ResultRules.OfWeb(code).Reaction == Reaction.Ignore;
        switch (id)
        {
            case MsgID.MsgCheatGame:
                VezLogManager.Error(
                    "The server refuses the cheat: it doesn't know it, or was not started with ZARN_CHEATS=1");
                EndCheat();
                break;
            case MsgID.MsgFindPlatformIdLinkedPlatform or MsgID.MsgCreateAccount or MsgID.MsgLogin
                or MsgID.MsgCancelLeaveGame:
                Logins.IsRequestPlatformID = false;
                if (isUntold)
                    OfferOtherWays(code);
                else
                    LetChooseAgain();
                break;
            case MsgID.MsgLinkAccount or MsgID.MsgChangeAccount:
                GiveUpLink(isUntold);
                break;
            case MsgID.MsgGuestToConvertPlatform:
                StayGuest(isUntold);
                break;
            case MsgID.MsgCreateHero when isUntold:
                TellTurnedAway(code, null);
                break;
        }
    }
}
