using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.UI.Arena;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Social;

/// <summary>A line of the chat. Its words lead to what they tell of, its face to the menu of who said them.</summary>
public sealed class ChattingItem : BaseScrollItem, IPointerClick
{
    const string ContentName = "Text_Content";

    [Content] ChattingItemImage m_cChatImage;
    [Content] ChattingMiniMenu m_goTargetMiniMenu;
    [Content] Text m_txtName, m_txtContent, m_txtNotice;
    [Content] GameObject m_normalPanel, m_noticePanel;

    public ChattingBase m_cChatData { get; private set; } = new();

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not ChattingBase line)
            return;
        m_cChatData = line;
        var isFind = line.chatType == eChattingType.PickUp; // the game's own words, and the only ones with marks
        m_noticePanel.SetActive(isFind);
        m_normalPanel.SetActive(!isFind);
        m_txtNotice.Value = isFind ? line.message : "";
        m_txtName.Value = line.targetName == "" ? line.sendNickName : $"{line.sendNickName} › {line.targetName}";
        m_txtContent.Value = line.message.ReplaceLineEndings(" ");
        m_txtContent.Color = ChattingTextLineItem.ColorOf(line.chatType);
        m_cChatImage.SetProfile(line.sendHeroID);
        m_cChatImage.m_acOnClickEvent ??= OnClickShowMiniPopup;
    }

    public void OnClickShowMiniPopup()
    {
        if (m_cChatData.sendHeroID != 0 && m_cChatData.sendNickName != MyHero.Nickname)
            m_goTargetMiniMenu.SetInfo(m_cChatData, (RectTransform)m_cChatImage.Transform);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!e.Hit || e.Hit.Name != ContentName)
            return;
        var line = m_cChatData;
        var boss = VezDataManager.worldBossData;
        if (line is { rewardID: not 0, rewardType: RewardType.ITEMEQUIP })
            EquipInfoPreview.Open(line.rewardID);
        else if (line is { rewardID: not 0, rewardType: RewardType.ITEMCOSTUME })
            CostumeInfoPreview.Open(line.rewardID);
        else if (line.partyId != 0 && !(Now.IsWorldBossLogin && boss.Members.Count > 0)
            && VezSceneManager.Instance.IsCurrentSceneType(SceneType.LobbyScene)
            && boss.SetInviteInfo(line.partyId, line.invitedServerKey, line.invitedServerDns, line.invitedServerPort))
        {
            boss.invitedWorldBossID = (uint)line.WorldbossTemplateId;
            WorldBossReceiveInvitePopupUI.Follow();
        }
    }
}

/// <summary>The face beside a line.</summary>
public sealed class ChattingItemImage : Component, IPointerClick
{
    [Content] Image m_imgIcon;

    public Action? m_acOnClickEvent;

    /// <param name="heroID">0 for the game itself.</param>
    public void SetProfile(uint heroID) =>
        m_imgIcon.Sprite = Content.Load<Sprite>("UI/Character/Icon_" + (heroID == 0 ? "Notice" : $"Hero_{heroID}"));

    public void OnPointerClick(PointerEvent e) => m_acOnClickEvent?.Invoke();
}
