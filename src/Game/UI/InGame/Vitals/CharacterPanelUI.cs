using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>Who fights, with how much health and rage. Against the world boss, also the rank in the party.</summary>
public sealed class CharacterPanelUI : UIEventMessageHandler
{
    const float Danger = 0.3f, BarSeconds = 0.2f;
    const uint PlainLevel = 250040101;

    static readonly Color fallen = new(0.4f, 0.4f, 0.4f);

    [Content] Image m_cPCIconImage, m_cHPFrontImage, m_cRageGaugeImage, m_cMasterLevelImage;

    /// <summary>Slides through when the partner comes in.</summary>
    [Content] Image m_cPCCutImage;
    [Content] Text m_cNickName, m_cHPText, m_cLevelText;
    [Content] GameObject m_goHpWarningEffect;
    [Content] GameObject m_cPlayerAggro, m_goWorldBossRank;
    [Content] Text m_cWorldBossRankText, m_txtWorldBossContributionText;
    [Content] Color m_healthy, m_endangered;
    float m_fPreviousHPRate, rate, moved = 1;
    bool m_bIsTween;

    public override void OnInitPlayerUI(int iHp, int iMaxHP, float fRageRate)
    {
        ShowWho();
        OnChangePlayerHP(iHp, iMaxHP);
        moved = 1;
        SetHP(rate);
        SetRageValue(fRageRate);
    }

    public override void OnTransPlayer(uint uiPCID)
    {
        if (Tables.PC.GetPCInfo(uiPCID) is null or { m_eChangeType: CharacterType.SPIRIT_MOB })
            return;
        ShowWho();
        if (m_bIsTween && Actors.GetMainPlayerScript() is { } actor)
        {
            m_cPCCutImage.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>(Pictures.EntranceOf(actor.AniNamePrefix));
            m_cPCCutImage.GameObject.Replay();
        }
        m_bIsTween = true;
    }

    void ShowWho()
    {
        var hero = MyHero;
        if (GameData.OwnFace(Actors.GetMainPlayerType(), isSmall: false) is { } face)
        {
            m_cPCIconImage.Sprite = face;
            m_cPCIconImage.Enabled = true;
        }
        m_cNickName.Value = hero.Nickname;
        var level = Tables.PCLevel.GetPCLevelInfo(hero.level, VezDataManager.User.MasterLevel);
        var master = level is { m_eLevelType: LevelType.MASTER } ? level : null;
        m_cLevelText.SetTextFormat(master != null ? Texts.MasterLevel : PlainLevel, hero.level, master?.m_iLevel ?? 0);
        m_cMasterLevelImage.Show(master != null);
        if (master != null)
            m_cMasterLevelImage.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>(master.m_szBadgeResource);
    }

    public override void OnChangePlayerHP(float value, float maxValue)
    {
        var wasSafe = rate > Danger;
        m_fPreviousHPRate = m_cHPFrontImage.FillAmount;
        rate = Counting.Part(value, maxValue);
        moved = 0;
        m_goHpWarningEffect.SetActive(rate is > 0 and <= Danger);
        if (wasSafe && m_goHpWarningEffect.ActiveSelf)
            VezSoundManager.Instance.PlayUISound("warn_health");
        m_cHPFrontImage.Color = rate <= Danger ? m_endangered : m_healthy;
        ChangeText(Math.Max(0, value), maxValue, m_cHPText);
    }

    public override void OnChangePlayerRageGauge(float fValue, float fMaxValue) =>
        SetRageValue(Counting.Part(fValue, fMaxValue));

    protected override void OnFrame()
    {
        if (moved >= 1)
            return;
        moved = Math.Min(1, moved + Time.Delta / BarSeconds);
        SetHP(float.Lerp(m_fPreviousHPRate, rate, moved));
    }

    public void SetHP(float hpRate) => m_cHPFrontImage.FillAmount = hpRate;

    public void SetRageValue(float fRageRate) => m_cRageGaugeImage.FillAmount = fRageRate;

    public static void ChangeText(float currentValue, float maxValue, Text targetText) =>
        targetText.Value = $"{(long)currentValue}/{(long)maxValue}";

    // ---- The world boss

    public override void OnInitWorldBossScene()
    {
        m_goWorldBossRank.SetActive(true);
        m_cWorldBossRankText.Value = "1";
        m_txtWorldBossContributionText.Value = VezDataManager.worldBossData.PartySize > 0 ? "0%" : "";
    }

    public override void OnWorldBossTargetPlayer(long heroIdx) => m_cPlayerAggro.SetActive(heroIdx == MyHero.hero_idx);

    public override void OnDisableWorldBossParty(long heroIdx, bool bDead)
    {
        if (bDead && heroIdx == MyHero.hero_idx)
            m_cPCIconImage.Color = fallen;
    }

    public void UpdateDamageRanking()
    {
        var fight = VezDataManager.worldBossData;
        if (fight.GetPartyRank(MyHero.hero_idx) is not { } own)
            return;
        m_cWorldBossRankText.Value = own.rank.ToString();
        m_txtWorldBossContributionText.Value = $"{fight.ContributionOf(own)}%";
    }
}
