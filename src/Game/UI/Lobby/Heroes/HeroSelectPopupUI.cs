using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Social;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// The account's heroes, one of each kind at most. Whoever is looked at comes walking in; then it is played, or made if
/// there is none of its kind yet.
/// </summary>
public sealed partial class HeroSelectPopupUI : UIPopup, IHoldsBackKey
{
    const uint Title = 203040001, Confirm = 200010002, Cancel = 200010003;

    [Content] BannedWordFillter m_bannedFillter;
    [Content] List<CharacterButtonViewer> m_liCharacterButtons = [];
    [Content] List<Text> m_characterName = [], m_txtDescription = [], m_txtDetailInfo = [];
    [Content] Image creatureIcon;

    /// <summary>The faces of the partners, in the order of their heroes.</summary>
    [Content] List<Sprite> m_sprCreature = [];

    CharacterConstant m_eCharacterConstant;
    HeroNameQuestion? question;

    /// <summary>The hero that was played comes back when this closes.</summary>
    bool m_bBeforeHeroID = true;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroSelectUI;

    static PopupTitleInfoUI? TitleBar => Screens.GetPopupTitleInfoUI();

    protected override CanvasGroupType Hides => CanvasGroupType.Static;

    protected override void OnShowPopup(object? obj)
    {
        TitleBar?.SetActiveTopRight(false, false);
        ShowTitle(Title);
        SetCharacterButtonInfo();
        SetInfo(MyHero.Type);
        Bus?.FsmInputLobbyPlayer(eLobbyPlayerFsm.WalkEnd, 0);
    }

    void SetCharacterButtonInfo()
    {
        m_bBeforeHeroID = true;
        foreach (var button in m_liCharacterButtons)
        {
            button.OnEnter();
            button.OnConnectAction<uint>(OnClickChracter);
            button.OnRefresh();
        }
    }

    // ---- Looking at one

    public void OnClickChracter(uint templateID)
    {
        Bus?.LoadLobbyPlayerAsync(templateID, eLobbyPlayerFsm.Tag);
        SetInfo((CharacterConstant)templateID);
    }

    void SetInfo(CharacterConstant hero)
    {
        m_eCharacterConstant = hero;
        if (Tables.PC.GetPCInfo((uint)hero) is not { } row)
            return;
        creatureIcon.Sprite = m_sprCreature[(int)hero - 1];
        Tell(0, row);
        if (Tables.PC.GetPCInfo(row.m_uChangeTargetID) is { } partner)
            Tell(1, partner);

        void Tell(int at, PCInfo one)
        {
            m_characterName[at].Value = NameOf(one.m_eCharacterConstant);
            m_txtDescription[at].Value = TemplateExtension.GetText(one.m_uiTIDClassNameRef);
            m_txtDetailInfo[at].Value = TemplateExtension.GetText(one.m_uiTIDDescriptionRef);
        }
    }

    // A hero and its partner follow each other.
    static string NameOf(CharacterConstant one) => (int)one switch
    {
        >= 1 and <= 3 and var hero => TemplateExtension.GetText((uint)(202010000 + hero * 2)),
        >= 1001 and <= 1003 and var partner => TemplateExtension.GetText((uint)(202010001 + (partner - 1000) * 2)),
        _ => "",
    };

    // ---- Choosing it

    public void OnUIClickConfirm()
    {
        VezBadgeManager.isReceiveNewChatting = false;
        if (m_eCharacterConstant == MyHero.Type)
        {
            OnChangeActiveHero();
        }
        else if (VezDataManager.User.HasHero(m_eCharacterConstant))
        {
            Web?.ReqChangeActiveHero(m_eCharacterConstant);
            Now.eContinueAuto = eAutoMode.Mode_None;
        }
        else
        {
            AskForName();
        }
        ForgetPrivateChat();
    }

    void AskForName()
    {
        var partner = (CharacterConstant)Tables.PC.GetPCInfo((uint)m_eCharacterConstant)!.m_uChangeTargetID;
        var words = TemplateExtension.GetTextFormat(Texts.AskForName, NameOf(m_eCharacterConstant), NameOf(partner));
        question = new(words, Confirm, Cancel, m_bannedFillter, CreateHero);
        question.Ask();
    }

    /// <summary>What was said to one hero is not for the next.</summary>
    static void ForgetPrivateChat()
    {
        foreach (var line in VezDataManager.NetData.GetChattingLog())
            line.bDelete |= line.chatType is eChattingType.Guild or eChattingType.Private;
        Bus?.OnChatting_Reflash();
    }

    void CreateHero(string heroName)
    {
        Now.eContinueAuto = eAutoMode.Mode_None;
        var user = VezDataManager.User;
        Web?.ReqCreateHero((uint)m_eCharacterConstant, heroName, user.session_id, user.user_idx);
    }

    /// <summary>Whoever has chosen waits for the answer: there is no going back from it.</summary>
    public bool HoldsBackKey() => Web?.IsWaitingFor(MsgID.MsgChangeActiveHero) == true;

    public override void DuplicatedNickname() => question?.AskForAnother();

    public override void OnChangeActiveHero()
    {
        Web?.CheckSubscriptions();
        m_bBeforeHeroID = false;
        MyHero.RefreshStatusInfo();
        OnClickHidePopupUI(); // not the one on top: a notice may lie over this
        TitleBar?.OnRefreshUITitle();
        LobbyScene.StartTutorialsOfChangedHero();
    }

    protected override void OnHidePopup()
    {
        if (m_bBeforeHeroID)
            RestorePreviousCharacter();
        Bus?.FsmInputLobbyPlayer(eLobbyPlayerFsm.Walk, 0);
        TitleBar?.SetActiveTopRight(true, false);
        Actors.SetVisibleSpirit(GameData.IsGetSpiritInLobby());
        VezDataManager.worldBossData.RefreshWorldBossData();
    }

    static void RestorePreviousCharacter() => Bus?.LoadLobbyPlayer((uint)MyHero.hero_id, eLobbyPlayerFsm.Walk);
}
