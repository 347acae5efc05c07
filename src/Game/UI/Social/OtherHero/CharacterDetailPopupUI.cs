using System.Numerics;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Inventory;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;
using static OvrinProtocol.E_FRIEND_LIST_TYPE;
using FriendInfo = OvrinCommon.FriendInfo;

namespace Game.UI.Social;

/// <summary>
/// Another player's hero: how it looks, what it wears, its numbers, and how to be its friend. It is opened with an
/// <see cref="OtherHeroInfo"/>.
/// </summary>
public sealed class CharacterDetailPopupUI : UIPopup
{
    const uint Title = 255090001, NoGuild = 255090004;

    [Content] Text m_cAttackText, m_GuildNameText;
    [Content] Image m_NationalFlagImage, m_GuildMarkImage;
    [Content] UserInfoModule m_UserInfoModule = new();
    [Content] CharacterInfoPrintModule m_DetailViewModule = new();
    [Content] CharacterPreviewModule m_cCharacterViewer = new();
    [Content] List<EquipSlotItem> m_equipSlots = [];
    [Content] ExtendedButton m_btnFriendRequest, m_btnFriendRequestCancel, m_btnFriendDelete;
    [Content] ExtendedButton m_btnFriendAccept, m_btnFriendRejection;

    OtherHeroInfo? m_otherHero;

    /// <summary>None until it is known, and for the player's own heroes.</summary>
    E_FRIEND_LIST_TYPE? m_friendType;

    public override PopupUIType GetPopupUIType() => PopupUIType.CharacterInfoPopupUI;

    public static void Open(OtherHeroInfo other) => Bus?.ShowPopupUI(PopupUIType.CharacterInfoPopupUI, other);

    protected override void OnShowPopup(object? obj)
    {
        OnHidePopup(); // it may be showing somebody else
        var other = m_otherHero = (OtherHeroInfo)obj!;
        ShowTitle(Title);
        if (other.HeroIdx != MyHero.hero_idx)
            Actors.CreatePlayer(other.HeroIdx, other.HeroId, default, Quaternion.Identity, "PcBot")
                ?.Get<LobbyPlayerLifeObject>()?.EquipOutfitsAll(other.GetOutfits()!);
        m_cCharacterViewer.OnEnter(other.HeroIdx, ELobbySectorType.CharacterView, true);
        SetEquipSlots(other);

        var status = other.GetStatusInfo();
        m_cAttackText.Value = CommonUtil.Amount(status.GetHeroWarPoint());
        m_DetailViewModule.OnEnter();
        m_DetailViewModule.OnRefresh(status);
        m_UserInfoModule.SetInfo((CharacterConstant)other.HeroId, other.Nickname, other.HeroLevel, other.MasterLevel, 0, true);
        m_NationalFlagImage.Sprite = GameData.GetNationalFlagIcon(other.CountryCode);
        m_GuildMarkImage.Show(other.GuildName != "");
        m_GuildMarkImage.Sprite = OwnGuild.MarkOf(other.GuildArms);
        m_GuildNameText.Value = other.GuildName != "" ? other.GuildName : Words(NoGuild);

        var friends = Screens.FindActivePopupUI(PopupUIType.LobbyFriendUI)
            ? Screens.FindPopupUI<LobbyFriendPopupUI>(PopupUIType.LobbyFriendUI) : null;
        SetFriendButton(friends ? friends.Relation : null);
        if (!friends)
            Web?.ReqFriendSearch(other.Nickname);
    }

    protected override void OnHidePopup()
    {
        if (m_otherHero == null)
            return;
        MyHero.EquipSlotItemList.Clear();
        m_DetailViewModule.OnDispose();
        m_cCharacterViewer.OnDispose();
        if (m_otherHero.HeroIdx != MyHero.hero_idx)
            Actors.RemovePlayer(m_otherHero.HeroIdx);
        m_otherHero = null;
    }

    protected override void OnFrame() => m_cCharacterViewer.OnUpdate();

    // ---- What it wears

    void SetEquipSlots(OtherHeroInfo other)
    {
        MyHero.EquipSlotItemList.Clear(); // the card of a piece counts its set there
        MyHero.EquipSlotItemList.AddRange(other.EquipItemList);
        foreach (var slot in m_equipSlots)
        {
            slot.SetInfo((_, _, _) => OnClickEquipSlotItem(slot), false);
            slot.Refresh(other.EquipItemList.Find(item => item.context.m_eEquipSlot == slot.m_eSlotType));
        }
    }

    static void OnClickEquipSlotItem(EquipSlotItem slot)
    {
        if (slot.m_itemData is { } item)
            ItemPreviewModule.OpenToLook(PopupUIType.LobbyHeroInvenPreview_Equip, item)?.SetItemSetOrUnique(true);
    }

    // ---- Friendship

    void SetFriendButton(E_FRIEND_LIST_TYPE? relation)
    {
        m_friendType = relation;
        m_btnFriendRequest.SetActive(relation is FriendListNone or FriendListRecommand);
        m_btnFriendDelete.SetActive(relation is FriendList);
        m_btnFriendAccept.SetActive(relation is FriendListAcceptWait);
        m_btnFriendRejection.SetActive(relation is FriendListAcceptWait);
        m_btnFriendRequestCancel.SetActive(relation is FriendListRequestWait);
    }

    public void OnClickFriend(E_FRIEND_REQUEST_TYPE type)
    {
        if (m_otherHero is not { } other)
            return;
        var named = new OvrinCommon.CommonOtherHeroInfoBase
        {
            HeroDbIdx = (int)other.HeroDbIdx, HeroId = (int)other.HeroId, HeroIdx = other.HeroIdx, Nickname = other.Nickname,
        };
        Web?.ReqFriendRequest(type, [named]);
    }

    public override void OnResFriendSearch(FriendSearchRequest req, FriendSearchResponse res)
    {
        if (res.ReturnCode != ErrorCode.SearchFailed && res.FriendInfo?.HeroIdx == m_otherHero?.HeroIdx)
            SetFriendButton(m_otherHero?.AccountIdx == VezDataManager.User.user_idx ? null : res.FriendListType);
    }

    public override void OnResResultFriend(
        List<FriendInfo> succesList, List<FriendFailList> failList, E_FRIEND_REQUEST_TYPE reqType)
    {
        FriendTexts.TellOutcome(succesList, failList, reqType, isInList: false);
        SetFriendButton(succesList is not [var done, ..] ? m_friendType : reqType switch
        {
            E_FRIEND_REQUEST_TYPE.FriendRequest =>
                MyHero.friendList.ContainsKey(done.HeroIdx) ? FriendList : FriendListRequestWait,
            E_FRIEND_REQUEST_TYPE.FriendAccept => FriendList,
            _ => FriendListRecommand,
        });
        if (m_otherHero is { } other && FriendTexts.AreOutOfDate(failList))
            Web?.ReqFriendSearch(other.Nickname);
    }
}
