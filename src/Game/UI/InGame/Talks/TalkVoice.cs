using Game.App;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The voice of a talk: each line ends the one before.</summary>
sealed class TalkVoice
{
    string? m_strPrevVoice;

    /// <summary>Answers how many seconds it takes; 0 for a line without a voice.</summary>
    public float Play(ScriptInfo line)
    {
        Stop();
        if (line.m_szCharacterVoice is "" or "0")
            return 0;
        m_strPrevVoice = line.m_szCharacterVoice;
        VezSoundManager.Instance.PlayVoice(m_strPrevVoice, line.m_fVoiceVolume);
        return VezSoundManager.Instance.GetAudioLength(m_strPrevVoice);
    }

    public void Stop()
    {
        if (m_strPrevVoice != null)
            VezSoundManager.Instance.StopVoice(m_strPrevVoice);
        m_strPrevVoice = null;
    }
}
