using OvrinCommon;
using OvrinProtocol;
using Server.Play;
using Server.Social;

namespace Server.Chat;

// Into parties against the world boss. Games connect to the address of an
// invitation, so nothing in it is the inviter's word.
partial class ChatServer
{
    public PlayServer? Play { get; set; }

    void Invite(Person person, long targetIdx)
    {
        if (Play?.Invite(person.Speaker.HeroIdx, targetIdx) is { } invitation)
            SendAll(p => p != person && p.Speaker.HeroIdx == targetIdx, MsgID.MsgTcpchattingInviteToParty, invitation);
    }

    /// <summary>A line that leads into the speaker's party whoever clicks on it.</summary>
    void CallChannel(Person person, string message)
    {
        if (Play?.Invite(person.Speaker.HeroIdx, null) is { } to)
            SendAll(p => p.Channel == person.Channel, MsgID.MsgPublicChatting, new PublicChatting
            {
                ChatType = PUBLIC_CHATTING_TYPE.Ad, Message = message,
                SenderNickname = to.InviterNickname, HeroIdx = person.Speaker.HeroIdx,
                HeroId = to.HeroId, DbIdx = OtherHeroes.Database,
                PartyId = to.PartyId, WorldbossTemplateId = to.WorldbossTemplateId,
                InviterServerKey = to.ServerKey, ServerDns = to.ServerDns,
                ServerPort = to.ServerPort, InviterNickname = to.InviterNickname,
                WarPoint = to.WarPoint, HeroLevel = to.HeroLevel,
                MasterLevel = to.MasterLevel, CountryCode = to.CountryCode,
            });
    }
}
