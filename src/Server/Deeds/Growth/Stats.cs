using Rules.Model;
using Server.Web;

namespace Server.Deeds;

/// <summary>A hero as its client sees it, so that both come to the same numbers by the same code.</summary>
static class Stats
{
    /// <summary>The hero as the game's own model. It is a copy: what is changed of it changes nothing.</summary>
    public static HeroData Model(Call call)
    {
        var user = call.User;
        var data = new NetworkData();
        data.SetUserData(new()
        {
            UserIdx = user.UserIdx, ActiveHeroIdx = call.Hero.HeroIdx, HeroList = { call.Hero },
            MasterLevel = user.MasterLevel, MasterExp = user.MasterExp,
            CashPoint = user.CashPoint, Mileage = user.Mileage,
        });
        return data.ActiveHero;
    }

    /// <summary>What the hero fights with, and its war point.</summary>
    public static OvrinCommon.StatusInfo Of(Call call) =>
        StatusInfo.ConvertToCommonStatusInfo(Model(call).GetStatusInfo());
}
