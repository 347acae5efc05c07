using System.Collections;
using Engine.Core;
using Engine.Device;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>An account of another service, which proves who the player is.</summary>
public abstract class LoginPlatform : LoginBase
{
    const float SecondsBetweenTries = 1, SecondsToSignIn = 60;
    const uint NotSignedIn = 201040008;

    /// <summary>The service's name.</summary>
    protected abstract string Service { get; }

    /// <summary>How often a service is asked that says who the player is, but has no proof yet.</summary>
    protected virtual int Tries => 1;

    public override void Init()
    {
        var services = IPlatformServices.Current;
        if (services.IsSignedIn(Service))
        {
            StartRoutine(Prove());
            return;
        }
        var isWaiting = true;
        StartRoutine(GiveUp());
        services.SignIn(Service, Answer);

        void Answer(bool isSignedIn)
        {
            if (!this || !isWaiting)
                return; // the player has chosen anew meanwhile, or may do so
            isWaiting = false;
            if (isSignedIn)
                StartRoutine(Prove());
            else
                Fail();
        }

        IEnumerator GiveUp()
        {
            yield return Wait.Seconds(SecondsToSignIn);
            Answer(false);
        }
    }

    public override void LogOut() => IPlatformServices.Current.SignOut(Service);

    IEnumerator Prove()
    {
        for (var i = 0; i < Tries; i++)
        {
            if (i > 0)
                yield return Wait.Seconds(SecondsBetweenTries);
            m_szAuthCode = IPlatformServices.Current.NewProof(Service);
            if (m_szAuthCode == "")
                continue;
            GoOn();
            yield break;
        }
        Fail();
    }

    /// <summary>Goes on with the sign-in, now that there is a proof.</summary>
    protected virtual void GoOn()
    {
        if (ISLINK)
            VezLoginManager.Instance.RequsetLinkAccount();
        else
            Web?.ReqFindPlatformIdLinkedPlatform(m_szAuthCode, OSCode, MarketCode, PlatformCode);
    }

    /// <summary>The player can choose again.</summary>
    void Fail()
    {
        VezLogManager.Error("{0} did not sign the player in", Service);
        VezLoginManager.LockUI(false);
        if (ISLINK)
            VezLoginManager.Instance.RemoveLinkInstance();
        else
            OnFailed();
        MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(NotSignedIn, Service), null);
        Bus?.OnShowSplashButton();
    }

    protected virtual void OnFailed() { }
}
