using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>
/// The conditions of one actor in the order of their beginnings, one of each type and as many as there are icons.
/// </summary>
public abstract class BaseBuffUI : UIEventMessageHandler
{
    [Content] List<BuffIconModule> BuffIconList = [];
    readonly List<BuffIconData> buffDataList = [];

    /// <summary>
    /// Shows a condition. If it runs already it begins anew in its place; a new one closes the gaps that others have
    /// left.
    /// </summary>
    public void OnStartBuff(ConditionInfo info)
    {
        var end = Time.Now + info.m_fTime;
        var data = new BuffIconData(info.m_eCondition, info.m_eUse, info.m_fTime, end, info.m_szIconResource);
        if (IndexOf(data.buffType) is >= 0 and var at)
        {
            buffDataList[at] = data;
            IconOf(data.buffType)!.SetBuff(data);
            return;
        }
        if (buffDataList.Count == BuffIconList.Count)
            return;
        buffDataList.Add(data);
        for (var i = 0; i < BuffIconList.Count; i++)
            if (i < buffDataList.Count)
                BuffIconList[i].SetBuff(buffDataList[i]);
            else
                BuffIconList[i].ResetBuff();
    }

    public void OnEndBuff(ConditionType type)
    {
        var at = IndexOf(type);
        if (at < 0)
            return;
        IconOf(type)!.ResetBuff();
        buffDataList.RemoveAt(at);
    }

    public void OnResetBuff()
    {
        buffDataList.Clear();
        foreach (var icon in BuffIconList)
            icon.ResetBuff();
    }

    int IndexOf(ConditionType type)
    {
        var at = buffDataList.Count - 1;
        while (at >= 0 && buffDataList[at].buffType != type)
            at--;
        return at;
    }

    BuffIconModule? IconOf(ConditionType type)
    {
        foreach (var icon in BuffIconList)
            if (icon.Data?.buffType == type)
                return icon;
        return null;
    }
}
