using static Rules.Fight.ePlayerFsm;

namespace Rules.Fight;

/// <summary>When no blow reaches a hero: in battles and in a server's rooms.</summary>
public static class Protection
{
    /// <summary>
    /// Whether nothing can hurt in a state: on the way in or out, and while hero and partner hand a chain over.
    /// </summary>
    public static bool ComesWith(ePlayerFsm state) =>
        state is TagIn or TagOut or INSTagIn or INSTagOut or INSMainPre or INSMain or INSSub;

    /// <summary>Whether nothing can hurt at a moment of a clip, in seconds from its start.</summary>
    public static bool HasAt(EventContext clip, double second)
    {
        for (var i = 0; i < clip.Kinds.Length; i++)
            if (clip.Kinds[i] == eAniEventType.Event_UnBeatAble
                && second >= clip.arrDelayTime[i]
                && second < clip.arrEndTime[i])
                return true;
        return false;
    }
}
