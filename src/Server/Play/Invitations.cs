using Ovrin2Protocol;
using Server.Web;

namespace Server.Play;

[Family]
static class Invitations
{
    public static WorldBossInviteOnResponse Allow(Call call, WorldBossInviteOnRequest request)
    {
        call.Hero.WorldBossInviteOn = request.InviteOn;
        return new() { HeroUpdateInfos = new() { HasWorldbossInviteOn = true, WorldbossInviteOn = request.InviteOn } };
    }
}
