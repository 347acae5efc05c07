using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Net;

/// <summary>What the client does about a result that a server gave.</summary>
/// <param name="Text">What the player reads; 0 for a message that only names the code.</param>
/// <param name="Then">What follows when he has read it.</param>
public readonly record struct ResultRule(Reaction Reaction, uint Text = 0, Afterwards Then = Afterwards.GoOn)
{
    const float NoticeSeconds = 1;

    /// <summary>Tells the player.</summary>
    /// <param name="plain">The message where there is no text.</param>
    public void Show(string plain)
    {
        var text = Text == 0 ? plain : TemplateExtension.GetText(Text);
        if (Reaction == Reaction.Dialog)
            MessagePopupExtension.ConfirmDlg(text, Follow(Then));
        else if (Reaction == Reaction.Notice)
            MessagePopupExtension.SystemDlg(text, NoticeSeconds);
    }

    static Action? Follow(Afterwards then) => then switch
    {
        Afterwards.RestartGame => static () => VezGameSystem.Instance.RestartGame(),
        Afterwards.GotoLobby => static () => Bus?.EndStage(LobbyModeType.MODE_LOBBY),
        Afterwards.AskForGuildMembers => static () => Web?.ReqGetGuildMemberInfo(false),
        Afterwards.LeaveTower => LeaveTower,
        _ => null,
    };

    static void LeaveTower()
    {
        Screens.HidePopupUI(PopupUIType.LobbyInfiniteTowerPopupUI);
        Screens.HidePopupUI(PopupUIType.LobbyInfinityEntrancePopupUI);
    }
}
