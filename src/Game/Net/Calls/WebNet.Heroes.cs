using Game.App;
using Game.UI.Account;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>The heroes of an account.</summary>
partial class WebNet
{
    /// <param name="sessionID">"" for the first hero of an account: there is no session before it.</param>
    public void ReqCreateHero(uint uiHeroID, string nickname, string sessionID, long idx) =>
        SendRequest(MsgID.MsgCreateHero, new CreateHeroRequest
        {
            HeroID = (int)uiHeroID,
            Platformid = Logins.GetPlatformID(),
            Nickname = nickname,
        }, sessionID, idx);

    void ResCreateHero(OvrinWebResponse? cResponse)
    {
        if (cResponse!.ErrorCode == ErrorCode.DuplicatedNickname)
            Bus?.DuplicatedNickname();
        else if (cResponse.ErrorCode != ErrorCode.Ok)
            // The sign-in on the title finds out what is the matter.
            TellTurnedAway(cResponse.ErrorCode, Logins.IsLogin() ? null : GoToTitle);
        if (cResponse.ErrorCode != ErrorCode.Ok)
            return;
        if (VezSceneManager.Instance.IsCurrentSceneType(SceneType.IntroScene))
        {
            VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.NICKNAME);
            VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.TUTORIAL_START);
            VezDataManager.Option.FirstSignUp = true;
            VezGameServicesManager.Instance.LocalPushRegister(LocalPushType.INDUCE_CONNECTION_NEWBIE, 0);
        }
        if (!Logins.IsLogin())
        {
            Logins.Login();
            return;
        }
        var reply = ParseFrom<CreateHeroResponse>(cResponse);
        VezDataManager.User.AddHero(reply.HeroInfo);
        VezDataManager.User.ChangeActiveHero(reply.ActiveHeroIdx);
        MyHero.AlignQuestTimes();
        Bus?.OnResChangeActiveHero();
        Bus?.OnResCreateHero();
        VezNetworkManger.TCPChatting?.ReqTcpchattingChangeCharacter();
    }

    /// <summary>Plays another hero of the account from now on.</summary>
    public void ReqChangeActiveHero(CharacterConstant hero)
    {
        if (VezDataManager.User.HasHero(hero))
            SendRequest(MsgID.MsgChangeActiveHero, new ChangeActiveHeroRequest { HeroId = (int)hero }, bLock: false);
    }

    void ResChangeActiveHero(ChangeActiveHeroResponse reply)
    {
        var isAnother = reply.ActiveHeroIdx != VezDataManager.User.active_hero_idx;
        VezDataManager.User.ChangeActiveHero(reply.ActiveHeroIdx);
        CheckSpirits();
        Bus?.OnResChangeActiveHero();
        if (isAnother)
            VezNetworkManger.TCPChatting?.ReqTcpchattingChangeCharacter();
    }
}
