using Game.Net;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>A way back for a player whose options have forgotten his only hero.</summary>
static class LostGuests
{
    const uint IsKept = 201040015, GoOn = 201040016;

    /// <summary>Asks before somebody begins anew. Only the server on this machine has such heroes.</summary>
    public static void Offer(Action otherwise)
    {
        var folder = UserFolder.Path("server");
        if (!(Uri.TryCreate(ClientNet.WebServerURI, UriKind.Absolute, out var server) && server.IsLoopback)
            || LostGuest.FindIn(folder) is not { } lost)
        {
            otherwise();
            return;
        }
        VezLoginManager.LockUI(false);
        var question = TemplateExtension.GetTextFormat(IsKept, lost.Nickname, lost.Level);
        MessagePopupExtension.ConfirmDlg(question, TemplateExtension.GetText(GoOn),
            TemplateExtension.GetText(Texts.NewJourney), true, SignIn, otherwise);

        void SignIn()
        {
            LostGuest.ForgetIn(folder);
            VezLoginManager.Instance.SetPlatformID(lost.PlatformId);
            VezLoginManager.Instance.Login();
        }
    }
}
