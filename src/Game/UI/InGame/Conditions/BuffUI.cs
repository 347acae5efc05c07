using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>Words about conditions: a line that goes by itself, and rows that stay as long as their condition.</summary>
public sealed class BuffUI : UIEventMessageHandler
{
    const string RowTemplate = "UI/InGame/Panel(BuffTime)";

    [Content] BuffMessage m_cBuffMessage;
    [Content] Transform m_trContent;
    readonly List<BuffTime> m_liBuffTime = [];

    public override void OnShowBuffMessage(string szMessage) => m_cBuffMessage.ShowMessage(szMessage);

    public void CreateBuffTime(ConditionInfo? info)
    {
        if (info == null)
            return;
        var row = m_liBuffTime.Find(running => running.ConditionTID == info.m_uID);
        if (row == null)
        {
            row = VezAssetBundleManager.Instantiate(RowTemplate, m_trContent)?.Get<BuffTime>();
            if (row == null)
                return;
            m_liBuffTime.Add(row);
        }
        row.Play(info, RemoveCall);
    }

    public void RemoveCall(BuffTime buff)
    {
        m_liBuffTime.Remove(buff);
        buff.Dispose();
    }
}
