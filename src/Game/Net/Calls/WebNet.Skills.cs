using Game.App;
using OvrinProtocol;

namespace Game.Net;

/// <summary>What heroes have learned.</summary>
partial class WebNet
{
    /// <summary>The hero forgets its skills, and has their points again.</summary>
    public void ReqSkillInitialize() => SendRequest(MsgID.MsgSkillInitialize, new SkillInitializeRequest());

    void ResSkillInitialize(SkillInitializeResponse reply)
    {
        VezDataManager.User.ApplyUserUpdate(reply.Userupdateinfos);
        if (reply.Heroupdateinfos != null && VezDataManager.User.GetHero(reply.Heroupdateinfos.HeroIdx) is { } hero)
        {
            hero.ApplyHeroUpdate(reply.Heroupdateinfos);
            hero.ActiveSkillList.Clear();
            hero.UpdateSkills(reply.HeroActiveSkillList.Concat(reply.CreatureActiveSkillList));
        }
        VezDataManager.Hero.UpdateProgress(reply.ChangeQuestList, reply.ChangeAchieveList, reply.ChangeJourneyEvent, reply.ChangeMainQuest);
        VezProxyManager.GetGameProxy()?.OnResSkillInitialize();
        VezProxyManager.GetGameProxy()?.OnRefreshMoney();
    }
}
