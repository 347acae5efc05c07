using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Social;

/// <summary>The grades of friendship, the highest first, and what a gift is worth in each.</summary>
public sealed class FriendShipPopupUI : UIPopup
{
    [Content] ListModule<FriendGradeInfo> m_scrollModule = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFriendShipUI;

    protected override void OnShowPopup(object? obj)
    {
        m_scrollModule.OnEnter();
        m_scrollModule.Show([.. Tables.FriendGrade.Collection.Values.OrderByDescending(grade => grade.m_uID)]);
    }

    protected override void OnHidePopup() => m_scrollModule.OnDispose();

    protected override void OnFrame() => m_scrollModule.OnUpdate();
}

/// <summary>A grade of friendship, with the days that it takes and what a gift is worth then.</summary>
public sealed class FriendShipScrollItem : BaseScrollItem
{
    [Content] Image m_imgRank, m_imgReward_01, m_imgReward_02;
    [Content] Text m_txtRankName, m_txtRankDay, m_txtReward_01, m_txtReward_02;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not FriendGradeInfo grade)
            return;
        m_imgRank.Sprite = Content.Load<Sprite>(grade.m_szIcon);
        m_txtRankName.Value = TemplateExtension.GetText(grade.m_uRelationStringTIDRef);
        m_txtRankDay.Value = FriendTexts.DaysKept(grade.m_iMaintainDate);
        m_imgReward_01.Sprite = GameData.GoldIconSprite;
        m_txtReward_01.Value = grade.m_iGold.ToString("N0");
        m_imgReward_02.Sprite = GameData.FriendPointIcon;
        m_txtReward_02.Value = grade.m_iFriendPoint.ToString("N0");
    }
}
