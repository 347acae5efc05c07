using Engine.Core;
using Game.App;
using Rules.Model;

namespace Game.UI.Framework;

/// <summary>Shows what the model and the tables have to say; they know no screens.</summary>
public sealed class ModelDialogs : EventMessageHandler
{
    public override void OnAnnounce(string text, string iconPath) =>
        Screens.ReserveMessage(new OpenGetMessage { message = text, iconPath = iconPath });

    public override void OnRemark(uint textId, float seconds) => MessagePopupExtension.SystemDlg(textId, seconds);

    public override void OnObjection(string text) => MessagePopupExtension.ConfirmDlg(text, null);

    public override void OnTablesFailed() => MessagePopupExtension.ConfirmDlg(new ConfirmMessageDialog
    {
        message = LocalizeSetting.GetText(ConstString.TEMPLATE_FAILED),
        confirmText = LocalizeSetting.GetText(ConstString.COMMON_BUTTON_QUIT),
        confirmAction = World.Current.Quit,
    });
}
