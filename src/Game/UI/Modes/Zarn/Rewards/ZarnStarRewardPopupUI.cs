using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>What the stars of one difficulty bring.</summary>
public sealed class ZarnStarRewardPopupUI : UIPopup
{
    const uint SoManyStars = 251010016, SoMuchMoney = 251010017, SoManyOf = 251010018;

    [Content] List<Text> m_listConditionTexts = [], m_listDescripts = [];
    [Content] List<RewardItem> m_listIcons = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyZarnStarRewardPopupUI;

    public static void Open(ZarnStarRewardInfo reward) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyZarnStarRewardPopupUI, reward);

    protected override void OnShowPopup(object? obj)
    {
        foreach (var (i, step) in ((ZarnStarRewardInfo)obj!).Steps().Index())
        {
            var reward = new RewardInfo(step.Type, step.Id, step.Amount);
            m_listIcons[i].SetInfo(reward, true);
            m_listConditionTexts[i].SetTextFormat(SoManyStars, step.Stars);
            m_listDescripts[i].Value = step.Type == RewardType.MONEY
                ? TemplateExtension.GetTextFormat(SoMuchMoney, step.Amount, reward.Name)
                : TemplateExtension.GetTextFormat(SoManyOf, reward.Name, step.Amount);
        }
    }
}
