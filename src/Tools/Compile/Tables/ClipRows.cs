/*
 * Turns the lists of what happens in clips into rows of the animation tables. Read checks the
 * heading of each list and hands its lines to Add, which chooses the table and names the columns.
 * The rows go straight into the shared TableSet, so Read has to run once, before they are used.
 */
using System.Text;

namespace Tools.Compile.Tables;

/// <summary>
/// What happens in the clips of bodies: the body's compiler leaves a list of it in Motion/NAME.rows, and it goes to the tables
/// of animations, under the body's name.
/// </summary>
sealed class ClipRows(Piece piece, TableSet tables)
{
    public const string Folder = "Motion";

    /// <summary>Frames that an effect plays if nobody says how long.</summary>
    const string UsualTime = "45";

    /// <summary>
    /// Add reads its cells by position, so this order and its indexes have to change together.
    /// </summary>
    static readonly string[] columns = ["clip", "what", "first", "second", "start", "end"];

    /// <summary>
    /// A body counts as a hero if a file of its name was made in Player, so those have to be
    /// compiled before.
    /// </summary>
    readonly HashSet<string> heroes = [.. piece.MadeIn("Player")
        .Select(path => Path.GetFileNameWithoutExtension(path))];

    public void Read()
    {
        foreach (var path in piece.MadeIn(Folder))
        {
            var body = Path.GetFileNameWithoutExtension(path);
            var lines = Encoding.UTF8.GetString(piece.ReadMade(path))
                .Split('\n', StringSplitOptions.RemoveEmptyEntries);
            if (lines is [] || !lines[0].Split('\t').SequenceEqual(columns))
                throw new Place(path, 1).Error($"this should begin with {string.Join(", ", columns)}");
            for (var i = 1; i < lines.Length; i++)
                Add(body, new(path, i + 1), lines[i].Split('\t'));
        }
    }

    /// <summary>
    /// Needs six cells, empty ones included. For a hero, the cells Slash_1, EffectAlong, Slash, "",
    /// 3, 0 add a row to PCEffect with Fx/Slash, "null" as the dummy, delay 3, play time 45 and
    /// iFollowObject 3.
    /// </summary>
    void Add(string body, Place place, string[] cells)
    {
        var kind = heroes.Contains(body) ? "PC" : "Mob";
        var clip = cells[0];
        var what = cells[1];
        var first = cells[2];
        var second = cells[3];
        var start = cells[4];
        var end = cells[5];
        switch (what)
        {
            case "Sound":
                Add("MotionSound", ("szMotionName", clip), ("szSoundID", first), ("iDelayFrame", start));
                break;
            case "Effect" or "EffectAlong":
                Add(kind + "Effect", ("szAniName", clip),
                    ("szEffResPath", "Fx/" + first), ("szDummyPath", second == "" ? "null" : second),
                    ("fDelayTime", start), ("fPlayTime", end == "0" ? UsualTime : end),
                    ("iFollowObject", what == "Effect" ? "0" : "3"), ("iPreLoad", "1"));
                break;
            // Any other word is taken as the name of a function, so a misspelt "Sound" becomes an
            // event and no mistake is reported here.
            default:
                Add(kind + "AnimEvent", ("szAniName", clip),
                    ("szFunc", what), ("szParam", first), ("szParam2", second), ("fDelayTime", start), ("fEndTime", end));
                break;
        }

        void Add(string table, params (string Column, string Value)[] values) =>
            tables[table].Rows.Add(new(place,
                new(values.Select(v => KeyValuePair.Create(v.Column, v.Value))) { ["szSheetName"] = body }));
    }
}
