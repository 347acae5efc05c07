using Ovrin2Protocol;
using OvrinProtocol;

namespace Game.Net;

partial class WebNet
{
    /// <summary>Says whether others may invite the hero to their parties against the world boss.</summary>
    public void ReqWorldBossInviteOn(bool _bInviteOn) =>
        SendRequest(MsgID.MsgWorldBossInviteOn, new WorldBossInviteOnRequest { InviteOn = _bInviteOn });

    void ResWorldBossInviteOn(WorldBossInviteOnResponse reply) =>
        MyHero.IsWorldBossInvite = reply.HeroUpdateInfos?.WorldbossInviteOn ?? false;
}
