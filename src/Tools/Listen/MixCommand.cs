using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;
using Synth;
using Tools.Bench.Battle;
using Tools.View;

namespace Tools.Listen;

/// <summary>
/// Lets a hero play a stage by himself, where nobody sees or hears it, writes down what it sounds like, and prints what is
/// loud, what is lost, and what was asked for and silent.
/// </summary>
static class MixCommand
{
    const string Usage = "./tool mix FILE.wav [--hero Resiak|Sina|Rai] [--stage 7]";
    const float Frame = 1 / 30f;
    const int Longest = 180 * 30, Ending = 9 * 30;

    public static int Run(string[] arguments)
    {
        var (file, hero, stage) = Read(arguments);
        Viewer.Prepare();
        UserFolder.Root = Directory.CreateTempSubdirectory("mix-").FullName;
        Log.Shown = Severity.Error;
        using var client = new Client(Project.Here.Output, null, WindowKind.None);
        while (VezSceneManager.CurrentScene is not SplashScene { IsLoading: false }
            || VezSceneManager.Instance.IsLoading)
            Step(client);
        Trial.SignIn(stage, hero, withFollower: true);
        Trial.Open(stage, eAutoMode.Mode_Skill);
        while (!Trial.HasBegun)
            Step(client);

        var recorder = new Recorder(client.World);
        var end = 0;
        while (recorder.Frames < Longest && (end == 0 || recorder.Frames < end + Ending))
        {
            Step(client);
            recorder.Hear();
            if (end == 0 && (VezStageManager.Instance.EndStage || VezPlayerManager.Instance.IsDyingMainPlayer()))
                end = recorder.Frames;
        }
        File.WriteAllBytes(file, WaveFile.Write(recorder.Whole));
        Directory.Delete(UserFolder.Root, recursive: true);
        Print(recorder, $"{hero}, stage {stage}", end == 0 ? recorder.Frames : end);
        return 0;
    }

    static (string File, CharacterConstant Hero, uint Stage) Read(string[] arguments)
    {
        var hero = CharacterConstant.RESIAK;
        var stage = 7u;
        if (arguments.Length % 2 == 0)
            throw new UsageException(Usage);
        for (var i = 1; i < arguments.Length; i += 2)
            if (!Take(arguments[i], arguments[i + 1]))
                throw new UsageException(Usage);
        return (arguments[0], hero, stage);

        bool Take(string name, string value) => name switch
        {
            "--hero" => Enum.TryParse(value, ignoreCase: true, out hero),
            "--stage" => uint.TryParse(value, out stage),
            _ => false,
        };
    }

    static void Step(Client client)
    {
        client.World.Step(Frame);
        if (VezUIManager.IsInstance())
            Trial.SkipTalk();
    }

    static void Print(Recorder heard, string title, int end)
    {
        Console.WriteLine($"{title}, {end * Frame:0} s of fighting; loudness in LUFS as the ear has it");
        Console.WriteLine($"{"",-44}{"whole",8}{"middle",8}{"loud",8}{"loudest",9}");
        foreach (var (name, track) in new[] { ("music", heard.Music), ("effects", heard.Effects), ("all", heard.All) })
        {
            var moments = track.Moments(0, end);
            moments.Sort();
            var middle = moments[moments.Count / 2];
            var loud = moments[moments.Count * 95 / 100];
            Console.WriteLine($"{name,-44}{track.Whole(0, end),8:0.0}{middle,8:0.0}{loud,8:0.0}{moments[^1],9:0.0}");
        }
        var music = heard.Music.Moments(0, end);
        var effects = heard.Effects.Moments(0, end);
        var louder = music.Zip(effects).Count(m => m.Second > m.First);
        Console.WriteLine($"effects louder than the music: {100.0 * louder / music.Count:0} % of the time");
        Console.WriteLine("effects by pitch: "
            + $"{100 * heard.Share(0, 250):0} % below 250 Hz, {100 * heard.Share(250, 1000):0} % up to 1 kHz, "
            + $"{100 * heard.Share(1000, 2000):0} % up to 2 kHz, {100 * heard.Share(2000, 5000):0} % up to 5 kHz; "
            + $"left and right {heard.Width:0.0} dB apart");
        if (heard.All.Moments(end, heard.Frames) is { Count: > 0 } after)
        {
            var fanfare = after.IndexOf(after.Skip(after.Count / 4).Max());
            var silence = after.Take(fanfare).Count(m => m < -45) * Frame;
            var louderBy = after[fanfare] - heard.All.Whole(0, end);
            Console.WriteLine($"the end: {silence:0.0} s of silence, then {louderBy:+0.0;-0.0} dB against the fight");
        }
        Console.WriteLine();
        Console.WriteLine($"{"",-44}{"a minute",9}{"share",8}{"loudest",9}");
        var sum = heard.Sounds.Values.Sum(s => s.Sum(0, end));
        foreach (var (name, sound) in heard.Sounds.OrderByDescending(s => s.Value.Sum(0, end)))
        {
            var aMinute = sound.Starts * 60 / (end * Frame);
            var loudest = sound.Moments(0, heard.Frames).Max();
            Console.WriteLine($"{name,-44}{aMinute,9:0.0}{100 * sound.Sum(0, end) / sum,6:0.0} %{loudest,9:0.0}");
        }
        Console.WriteLine();
        var missed = heard.Missed.OrderByDescending(m => m.Value).Select(m => $"{m.Key} ({m.Value})");
        Console.WriteLine(heard.Missed.Count == 0
            ? "nothing was asked for and silent"
            : $"asked for and silent: {string.Join(", ", missed)}");
    }
}
