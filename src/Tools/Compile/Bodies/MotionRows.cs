using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Assets.Templates;

namespace Tools.Compile.Bodies;

/// <summary>
/// What a clip's element says of its moments. The usual ones are attributes, others elements that are called like the event:
/// <code>
/// &lt;Clip name="NATK1" length="20" hit="7" step="3 7 14" …&gt;
///   &lt;CamShake at="7" first="1"/&gt;
/// &lt;/Clip&gt;
/// </code>
/// </summary>
static partial class MotionRows
{
    public static readonly string[] Words = ["hit", "blow", "next", "step", "chain", "safe", "stop", "shake", "sound", "effect", "along"];

    /// <summary>Elements that tell how the body moves, not what happens meanwhile.</summary>
    static readonly string[] movements = ["Key", "Gait", "Wave"];

    /// <summary>All that an actor can be told by a clip, without "Event_".</summary>
    static readonly HashSet<string> events =
    [
        "MoveToTarget", "MoveUpDown", "MoveNode", "CamShake", "CamIn", "CamOut", "TimeScale", "Scale", "Attack", "Attack_OnlyDmg",
        "Attack_NoPush", "Attack_Dash", "Attack_Air", "Attack_Up", "Attack_PS", "Attack_KnockBack", "Attack_KnockBackStrong",
        "Attack_KnockDown", "Attack_KnockDownRot", "Attack_Grab", "NextSkill", "NextAttack", "NextAttack_Auto", "Pause", "Teleport",
        "TeleportNode", "Summon", "SummonNode", "MotionBlur", "FindTarget", "ChaseTarget", "VisibleWeapon", "Visible",
        "VisibleLoopEffect", "RadialBlur", "ShowSkillGuide", "PlayEventScene", "TagIn", "FireSoul", "UnBeatAble", "NoCollision",
        "AddHitDist", "AddHitAngle", "PlayMovie", "LoadTutorialScene", "ClippingPlanes", "LoadLobbyScene",
        "AnimationSpeed", "LobbyMoveSpeed",
    ];

    const string StopFrames = "4";
    const int NextAfterHit = 4;
    const int NextByItself = 2; // frames that a player has before the game goes on for him

    public static List<MotionRow> Read(Sheet sheet, string clip, float scale, int frames, string? voice)
    {
        var rows = new List<MotionRow>();
        var hits = sheet.Rows("hit", 1, 3);
        var blow = sheet.Text("blow") is { } kind ? "Attack_" + kind : "Attack";
        if (!events.Contains(blow))
        {
            var hint = Nearest.Hint(blow, events).Replace("Attack_", "");
            throw sheet.Node.Find("blow")!.Place.Error($"nobody strikes with blow=\"{blow["Attack_".Length..]}\"{hint}");
        }
        foreach (var step in sheet.Rows("step", 3, 4))
            Add("MoveToTarget", Text(step[2]), Text(step.Length > 3 ? step[3] : 1), step[0], step[1]);
        foreach (var hit in hits)
            if (hit is [var at, var until, var every]) // again and again
                Add(blow, "0", Text(every * scale), at, until);
            else
                Add(blow, "0", "0", hit[0], 0);
        foreach (var stop in sheet.Rows("stop", 1)) // behind the blows: only who has been hit stands still
            Add("Pause", StopFrames, "0", stop[0], 0);
        foreach (var shake in sheet.Rows("shake", 2))
            Add("CamShake", Text(shake[1]), "0", shake[0], 0);
        if (sheet.Rows("chain", 2) is [[var from, var to]])
            Add("NextSkill", "0", "0", from, to);
        var afterLastHit = hits switch
        {
            [] => -1,
            [.., [_, var until, ..]] => until + NextAfterHit,
            [.., var hit] => hit[0] + NextAfterHit,
        };
        var next = sheet.Number("next", afterLastHit);
        if (next >= 0)
        {
            Add("NextAttack", "0", "0", next, 0);
            Add("NextAttack_Auto", "0", "0", next + NextByItself, 0);
        }
        if (sheet.Rows("safe", 2) is [[var begin, var end]])
            Add("UnBeatAble", "0", "0", begin, end);
        foreach (var child in sheet.Node.Children)
            if (!movements.Contains(child.Tag))
                AddElement(new(child));
        AddNamed("sound", MotionRow.Sound);
        AddNamed("effect", MotionRow.Effect);
        AddNamed("along", MotionRow.EffectAlong);
        CheckWhatItNeeds();
        Speak();
        return rows;

        // What many bodies do, each does in its own voice: *_hurt is Beast_hurt. The mute are silent.
        void Speak()
        {
            if (voice == null)
                rows.RemoveAll(r => r.What == MotionRow.Sound && r.First.StartsWith('*'));
            for (var i = 0; i < rows.Count; i++)
                if (rows[i].What == MotionRow.Sound && rows[i].First.StartsWith('*'))
                    rows[i] = rows[i] with { First = voice + rows[i].First[1..] };
        }

        // Without these rows a blow hurts nobody, and who dodges is hit all the same.
        void CheckWhatItNeeds()
        {
            var suffix = sheet.Node["name"]!;
            if (Blows().IsMatch(suffix)
                && !rows.Exists(r => r.What.StartsWith("Event_Attack", StringComparison.Ordinal)))
                throw sheet.Node.Error($"clip {clip} hits nothing: say when, with hit=\"FRAME\"");
            if (suffix == "DOD" && !rows.Exists(r => r.What == "Event_UnBeatAble"))
                throw sheet.Node.Error($"clip {clip} does not protect: say from when to when, with safe=\"FRAME FRAME\"");
        }

        void AddElement(Sheet row)
        {
            if (!events.Contains(row.Node.Tag))
                throw row.Node.Error($"nothing called {row.Node.Tag} can happen in a clip{Nearest.Hint(row.Node.Tag, events)}");
            Add(row.Node.Tag, row.Text("first") ?? "0", row.Text("second") ?? "0", row.Number("at"), row.Number("until"));
            row.End();
        }

        // "6 swing, 12 Explosion Dum_Fire"
        void AddNamed(string attribute, string what)
        {
            foreach (var entry in Values.Split(sheet.Text(attribute) ?? ""))
                if (entry.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var frame, var name, .. var point]
                    && point.Length < 2
                    && float.TryParse(frame, CultureInfo.InvariantCulture, out var at))
                    rows.Add(new(clip, what, name, point is [var on] ? on : "", Moment(at), 0));
                else
                    throw sheet.Node.Find(attribute)!.Place.Error(
                        $"{attribute}: \"{entry}\" is not a frame with a name, and perhaps a point, behind it");
        }

        void Add(string what, string first, string second, float start, float end)
        {
            if (Moment(start) > frames || Moment(end) > frames)
                throw sheet.Node.Error($"clip {clip} ends at frame {frames}, before its Event_{what} at {Moment(Math.Max(start, end))}");
            rows.Add(new(clip, "Event_" + what, first, second, Moment(start), Moment(end)));
        }

        // A clip's length is a whole number of frames, so its last one may have moved a little.
        float Moment(float frame)
        {
            var at = MathF.Round(frame * scale, 1);
            return at > frames && at < frames + 1 ? frames : at;
        }
    }

    [GeneratedRegex("^(NATK[1-5]|INS[1-8]\\d*|INS_PS\\d+|INS_BLITZ)$")]
    private static partial Regex Blows();

    static string Text(float number) => number.ToString("0.###", CultureInfo.InvariantCulture);
}
