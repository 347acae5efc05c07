using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using OvrinCommon;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The others of the party, on the screen of the fight.</summary>
public sealed class WorldBossPartyPanelUI : UIEventMessageHandler
{
    [Content] GameObject partyUI;
    [Content] List<WorldBossPartyModuel> partyList = [];

    public override void OnInitWorldBossScene()
    {
        var others = VezDataManager.worldBossData.Members.Where(member => member.HeroIdx != MyHero.hero_idx).ToList();
        partyUI.SetActive(true);
        foreach (var (i, entry) in partyList.Index())
            entry.OnInit(others.ElementAtOrDefault(i));
    }

    public override void OnChangeWorldBossPartyHP(long heroIdx, float value, float maxValue) =>
        Find(heroIdx)?.OnChangePlayerHP(value, maxValue);

    public override void OnDisableWorldBossParty(long heroIdx, bool bDead) =>
        Find(heroIdx)?.OnDisableWorldBossParty(bDead);

    public override void OnWorldBossTargetPlayer(long heroIdx)
    {
        foreach (var entry in partyList)
            entry.ShowAggro(entry.heroIDX == heroIdx);
    }

    public void UpdateDamageRanking() => partyList.ForEach(static entry => entry.UpdateDamageRanking());

    WorldBossPartyModuel? Find(long heroIdx) => partyList.Find(entry => entry.heroIDX == heroIdx);
}

/// <summary>One of the party: its health, and its share in the damage.</summary>
public sealed class WorldBossPartyModuel : Component
{
    const float SecondsToFollow = 0.2f;

    [Content] UserInfoModule m_userInfoModule = new();
    [Content] Text idamageRank, m_txtContribution, m_cHPText;
    [Content] Image m_cHPFrontImage;
    [Content] GameObject m_objPlayerAggro;

    float rate = 1, speed;

    public long heroIDX { get; private set; } = -1;

    /// <param name="hero">None hides it.</param>
    public void OnInit(PVPOtherHero? hero)
    {
        heroIDX = hero?.HeroIdx ?? -1;
        GameObject.SetActive(hero != null);
        if (hero == null)
            return;
        m_userInfoModule.SetInfo((CharacterConstant)hero.HeroId, hero.HeroNickname, hero.HeroLevel, hero.MasterLevel, 0, true);
        m_userInfoModule.SetIcon(GameData.FaceOf(hero));
        hero.HeroHp = Math.Max(1, hero.HeroHp); // who is not there yet has none
        OnChangePlayerHP(hero.HeroHp, hero.HeroHp);
        UpdateDamageRanking();
    }

    public void OnChangePlayerHP(float value, float maxHP)
    {
        rate = Math.Clamp(value / Math.Max(1, maxHP), 0, 1);
        speed = Math.Abs(rate - m_cHPFrontImage.FillAmount) / SecondsToFollow;
        m_cHPText.Value = $"{value:0}/{Math.Max(1, maxHP):0}";
    }

    protected override void OnFrame()
    {
        if (rate - m_cHPFrontImage.FillAmount is not 0 and var gap)
            m_cHPFrontImage.FillAmount += Math.Clamp(gap, -speed * Time.Delta, speed * Time.Delta);
    }

    /// <param name="bDead">Otherwise it has left.</param>
    public void OnDisableWorldBossParty(bool bDead)
    {
        m_userInfoModule.SetIconColor(new(0.4f, 0.4f, 0.4f));
        if (!bDead)
            m_userInfoModule.ShowCloseIcon();
    }

    public void ShowAggro(bool isTarget) => m_objPlayerAggro.SetActive(isTarget);

    public void UpdateDamageRanking()
    {
        var fight = VezDataManager.worldBossData;
        if (fight.GetPartyRank(heroIDX) is not { } own)
            return;
        idamageRank.Value = own.rank.ToString();
        m_txtContribution.Value = $"{fight.ContributionOf(own)}%";
    }
}
