using Engine.Core;
using Engine.UI;

namespace Game.Stage;

public enum TalkPosition { Left, Right }

[Record]
public sealed class TalkData
{
    public TalkPosition m_ePosition;
    public string m_szTalk = "";
}

/// <summary>The balloon of one side.</summary>
[Record]
public sealed class TalkBoxModule
{
    public GameObject m_goTalk;
    public TalkPosition m_ePosition;
    public Text m_cTalkText;

    public void ShowTalk(TalkData cData)
    {
        m_goTalk.SetActive(cData.m_ePosition == m_ePosition);
        m_cTalkText.Value = cData.m_szTalk;
    }
}

/// <summary>A fixed talk between two sides, which a button steps through.</summary>
public sealed class TalkBox : Component
{
    public List<TalkBoxModule> m_aTalkBoxList = [];
    public List<TalkData> m_aTalkDataList = [];

    int m_iTalkOffset;

    public void Init() => m_iTalkOffset = 0;

    public bool IsNextTalk() => m_iTalkOffset < m_aTalkDataList.Count;

    public void ShowNextTalk()
    {
        if (!IsNextTalk())
            return;
        var line = m_aTalkDataList[m_iTalkOffset++];
        m_aTalkBoxList.ForEach(balloon => balloon.ShowTalk(line));
    }
}
