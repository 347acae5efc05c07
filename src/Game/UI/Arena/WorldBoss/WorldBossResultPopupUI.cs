using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Game.UI.Lobby;
using Game.UI.Modes;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>How the fight has ended, and what each of the party has done and got.</summary>
public sealed class WorldBossResultPopupUI : UIPopup
{
    const uint TimeTaken = 257030029;

    [Content] GameObject m_textVictory, m_textDefeat;
    [Content] Text m_textTime;
    [Content] List<WorldBossResultItem> resultItemList = [];

    static BaseContentFunction? Rules => VezSceneManager.CurrentScene?.contentFuntion;

    public override PopupUIType GetPopupUIType() => PopupUIType.WorldBossResult;

    protected override void OnShowPopup(object? obj)
    {
        var fight = VezDataManager.worldBossData;
        var seconds = (GameMainUI.Current?.TimePanel.GetElapsedTime ?? 0) % 3600;
        BaseResultPopupUI.BlurBattle();
        m_textVictory.SetActive(fight.IsWin);
        m_textDefeat.SetActive(!fight.IsWin);
        m_textTime.Value = $"{TemplateExtension.GetText(TimeTaken)} {seconds / 60:d2}:{seconds % 60:d2}";
        foreach (var (i, row) in resultItemList.Index())
            row.SetInfo(fight.worldBossRewardList.ElementAtOrDefault(i));
    }

    public void OnClickLobby() => Rules?.OnClickEventToLobby();

    public void OnClickWorldBoss() => Rules?.OnClickEventToContents();

    public override void OnInputEscape() => VezControllerManager.Instance.IngameEscapeEvent(GetPopupUIType());
}

public sealed class WorldBossResultItem : Component
{
    [Content] UserInfoModule m_cInfoModule = new();
    [Content] Image m_imgCountry, m_imgShare;
    [Content] Text m_txtDamage, m_txtDamagePercent;
    [Content] GameObject m_goOwn;
    [Content] List<RewardItem> m_rewardList = [];
    [Content] RewardItem m_bonus;

    /// <param name="entry">None hides it.</param>
    public void SetInfo(WorldBossRewardData? entry)
    {
        GameObject.SetActive(entry != null);
        if (entry is not { heroInfo: var hero })
            return;
        m_cInfoModule.SetInfo((CharacterConstant)hero.HeroId, hero.HeroNickname, hero.HeroLevel, hero.MasterLevel, 0, true);
        m_cInfoModule.SetIcon(GameData.FaceOf(hero));
        m_imgCountry.Sprite = GameData.GetNationalFlagIcon(hero.CountryCode);
        m_goOwn.SetActive(entry.heroIdx == MyHero.hero_idx);
        m_txtDamage.Value = entry.damage.ToString("N0");
        m_txtDamagePercent.Value = $"{(int)(entry.damagepercent * 1000) / 10f:0.#}%";
        m_imgShare.FillAmount = entry.damagepercent;
        RewardItem.Fill(m_rewardList, entry.rewardInfoNormalList);
        m_bonus.SetInfo(entry.rewardInfoBonus.FirstOrDefault(), true);
    }
}
