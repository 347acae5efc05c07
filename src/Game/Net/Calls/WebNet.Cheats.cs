using Engine.Core;
using Game.App;
using Game.DevTools;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;

namespace Game.Net;

/// <summary>What developers tell the server through the console.</summary>
partial class WebNet
{
    const uint RestartAfterReset = 203060027;

    public void ReqCheatGame(string command, int value) =>
        SendRequest(MsgID.MsgCheatGame, new CheatGameRequest { CheatMsg = command, CheatValue = value });

    void ResCheatGame(OvrinWebResponse? cResponse)
    {
        EndCheat();
        if (cResponse!.ErrorCode != ErrorCode.Ok)
            return;
        var command = ParseFromLastRequest<CheatGameRequest>()?.CheatMsg ?? "";
        if (command == "resetall")
        {
            Screens.HidePopupUI(PopupUIType.ConsoleViewUI);
            MessagePopupExtension.ConfirmDlg(RestartAfterReset, World.Current.Quit);
            return;
        }
        var reply = ParseFrom<CheatGameResponse>(cResponse);
        VezDataManager.User.ApplyUserUpdate(reply.UserInfo);
        MyHero.ApplyCheat(reply);
        if (Bus is not { } proxy)
            return;
        proxy.OnResCheatGame();
        proxy.OnRefreshMoney();
        proxy.OnLobbyInfoRefresh();
        if (!command.Contains("equipfullitems"))
            return;
        MyHero.SelectPresetId = (int)ITEM_PRESET.Two;
        proxy.OnPresetChange();
        ReqSkillInitialize();
    }

    /// <summary>The console may send its next command, whatever has become of this one.</summary>
    static void EndCheat()
    {
        if (CommandManager.IsInstance())
            CommandManager.Instance.m_bComplateResponse = true;
    }
}
