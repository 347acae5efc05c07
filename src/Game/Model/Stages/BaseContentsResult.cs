using Game.App;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Game.Model;

/// <summary>What clearing a stage brought. Gold is counted by itself and is no line of the rewards.</summary>
public abstract class BaseContentsResult
{
    const string NoHero = "ContentsResult HeroUpdateInfos null (story, zarn, raid)";

    protected BaseContentsResult(HeroUpdateInfos? heroUpdate, UserUpdateInfos? userUpdate, List<RewardInfo> rewards)
    {
        RewardList = rewards;
        if (heroUpdate == null)
        {
            Web?.ReqClientErrorTxt(NoHero,
                $"{NoHero} : Nickname - {MyHero.Nickname} SceneType {VezSceneManager.CurrentScene?.GetSceneType()}");
            return;
        }
        if (heroUpdate.HasLevel)
        {
            IsHeroLevelUp = true;
            HeroLevel = heroUpdate.Level;
        }
        if (userUpdate is { IsMasterLevelUp: true, HasMasterLevel: true })
        {
            IsMasterLevelUp = true;
            MasterLevel = userUpdate.MasterLevel;
        }
        OpenSkillList = [.. heroUpdate.ActivatedHeroActiveSkillList, .. heroUpdate.ActivatedCreatureActiveSkillList];
    }

    public bool IsHeroLevelUp { get; }

    public int HeroLevel { get; }

    public bool IsMasterLevelUp { get; }

    public int MasterLevel { get; }

    public bool IsAnyLevelUp => IsHeroLevelUp || IsMasterLevelUp;

    /// <summary>Skills that a new level has opened, the creature's last.</summary>
    public List<OvrinCommon.ActiveSkill> OpenSkillList { get; } = [];

    public float AcquireExp { get; protected set; }

    public float AcquireGold { get; protected set; }

    public List<RewardInfo> RewardList { get; }

    /// <summary>A hot time has raised the experience.</summary>
    public bool IsExpBuffed { get; private set; }

    public bool IsGoldBuffed { get; private set; }

    protected abstract HOT_TIME_EVENT_CONTENT HotTime { get; }

    /// <summary>Looks which hot times run; to be called when the result is shown.</summary>
    public virtual void SetBuffState()
    {
        IsExpBuffed = IsBuffed(HOT_TIME_EVENT_BUFF.Exp);
        IsGoldBuffed = IsBuffed(HOT_TIME_EVENT_BUFF.Gold);
    }

    public static List<RewardInfo> GetRewardList(IEnumerable<KeyValuePair<RewardType, RewardInfo>> rewards) =>
        [.. rewards.Select(pair => pair.Value)];

    protected bool IsBuffed(HOT_TIME_EVENT_BUFF buff) => VezDataManager.HotTimeEvent.IsEventActive(HotTime, buff);

    protected static bool IsGold(RewardInfo reward) =>
        reward is { SavedType: RewardType.MONEY, TemplateID: (uint)MoneyType.GOLD };

    /// <summary>
    /// Stages that give their gold as one reward. A hero beyond the last level earns for the account.
    /// </summary>
    protected void TakeGoldAndExp(HeroUpdateInfos? heroUpdate, UserUpdateInfos? userUpdate)
    {
        if (RewardList.Find(IsGold) is { } gold)
        {
            AcquireGold = gold.Value;
            RewardList.Remove(gold);
        }
        AcquireExp = heroUpdate is { HasAddExp: true } ? heroUpdate.AddExp : MasterExpOf(userUpdate);
    }

    protected static float MasterExpOf(UserUpdateInfos? account) =>
        account is { HasMasterExp: true } ? account.AddMasterExp : 0;
}
