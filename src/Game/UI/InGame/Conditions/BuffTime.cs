using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>A row that names a condition and its strength while it lasts.</summary>
public sealed class BuffTime : Component
{
    [Content] Image m_cIcon;
    [Content] Text m_cMessage;
    Routine? ending;

    public uint ConditionTID { get; private set; }

    /// <summary>Shows a condition, or lets its time begin anew.</summary>
    public void Play(ConditionInfo info, Action<BuffTime> removeCall)
    {
        ConditionTID = info.m_uID;
        CommonUtil.SetIcon(info.m_szIconResource, m_cIcon);
        m_cMessage.Value = $"{TemplateExtension.GetText(info.m_uStringNameTIDRef)} {info.m_fValue * 100:0.#}%";
        ending?.Stop();
        ending = After(info.m_fTime, () => removeCall(this));
    }

    public void Dispose() => Destroy(GameObject);
}
