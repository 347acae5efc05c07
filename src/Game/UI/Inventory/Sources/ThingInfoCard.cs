using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>What a kind of gear or a costume is, whether the hero has it or not.</summary>
public sealed class ThingInfoCard : Component
{
    const uint FromTo = 213000301, RandomOptions = 213000302, AnyOption = 216001002;

    [Content] RewardItem m_rewardItem;
    [Content] Text m_txtName, m_txtGrade, m_cEquipType, m_cMainOptionName, m_cMainOptionValue, m_cSubOptionInfo;
    [Content] ScrollView m_scrollRect;
    [Content] ItemAttributeView m_attribute;
    [Content] CostumeSetView m_set;
    [Content] GameObject m_txtImpossible, m_goProductionText, m_btnValuate;
    [Content] ItemRecommendViewer m_recommendViewer;

    RewardInfo thing = null!;

    /// <summary>Shows a kind of gear, by the id of its row. The card stays as it is if there is no such row.</summary>
    public void SetEquipment(uint id)
    {
        if (Tables.ItemEquip.FindContext(id) is not { } row)
            return;
        ShowHead(RewardType.ITEMEQUIP, id, CommonUtil.GetEquipTypeName(row.m_eSubClass));
        m_cMainOptionName.Value = ItemSetting.GetMainOptionName(row.m_eSubClass);
        if (Tables.ItemOption.FindContext(row.m_uMainItemOptionTIDRef) is { } main)
            m_cMainOptionValue.SetTextFormat(FromTo,
                OptionUtil.GetOptionStringAndValue(main.m_eOption, OptionUtil.GetLeast(main)),
                OptionUtil.GetOptionStringAndValue(main.m_eOption, main.m_fOption1stMax));
        m_cSubOptionInfo.Show(row.m_iRadOptionNum > 0);
        m_cSubOptionInfo.SetTextFormat(RandomOptions, row.m_iRadOptionNum);
        m_attribute.SetInfo(row);
        m_txtImpossible.SetActive(row.m_eImpossibleMsgType == ImpossibleMsgType.CRAFT);
        m_goProductionText.SetActive(Screens.FindActivePopupUI(PopupUIType.LobbyProductionPopupUI));
        m_btnValuate.SetActive(MyHero.IsSetCollectionMyRecommend);
    }

    /// <summary>Shows a costume, by the id of its row. The card stays as it is if there is no such row.</summary>
    public void SetCostume(uint id)
    {
        if (Tables.ItemCostume.FindContext(id) is not { } row)
            return;
        ShowHead(RewardType.ITEMCOSTUME, id, TemplateExtension.GetText(Texts.Costume));
        var options = Tables.ItemCostumeOption.Collection.Values
            .Where(option => option.m_uGroupID == row.m_uMainItemCostumeOptionTIDRef).ToList();
        m_cMainOptionName.SetText(options is [var only] ? only.m_uNameStringTIDRef : AnyOption);
        m_cMainOptionValue.Value = options is [var one]
            ? OptionUtil.GetOptionStringAndValue(one.m_eOptionType, one.m_fOptionGrade1stValue)
            : "?";
        m_set.SetInfo(row);
    }

    public void OnClickRootInfo() => RootInfoPreview.Open(thing.SavedType, thing.TemplateID);

    public void OnClickShowRecommend() => Web?.ReqGetItemEstimationInfo((int)thing.TemplateID);

    /// <summary>Shows what players think of a piece, unless the player looks at another one by now.</summary>
    public void ShowOpinions(OvrinCommon.ItemEstimationInfo info)
    {
        if (info.ItemId == thing.TemplateID)
            m_recommendViewer.SetInfo(info);
    }

    /// <returns>They were open.</returns>
    public bool OnClickHideRecommend()
    {
        var wereOpen = m_recommendViewer.GameObject.ActiveSelf;
        m_recommendViewer.Close();
        return wereOpen;
    }

    void ShowHead(RewardType type, uint id, string kind)
    {
        thing = RewardInfo.Describe(type, id);
        m_rewardItem.SetInfo(thing, false);
        m_txtName.Value = thing.Name;
        m_cEquipType.Value = kind;
        CommonUtil.SetGrade(thing.Grade, targetTxt: m_txtGrade);
        m_scrollRect.Content.AnchoredPosition = default;
        m_cSubOptionInfo.Show(false);
        m_attribute.Show(false);
        m_set.Show(false);
        m_txtImpossible.SetActive(false);
        m_goProductionText.SetActive(false);
        m_btnValuate.SetActive(false);
        OnClickHideRecommend();
    }
}
