using Engine.Core;
using Game.App;
using Google.Protobuf;
using OvrinCommon;
using Rules.Tables;
using Tools.Economy;

namespace Tools.Fights;

/// <summary>The hero of an honest player, with all that he has, as he stood before one of his fights.</summary>
sealed record Contender(int Power, User User, HeroPossessionMonsters_Info Spirits)
{
    const int Days = 60, MinutesADay = 150;

    /// <summary>He is taken down whenever he has grown by so much.</summary>
    const double Step = 1.04;

    /// <summary>
    /// Stages of the story that teach him his first skills. Until then his power says nothing, since all of it comes
    /// from gifts.
    /// </summary>
    const int Lessons = 3;

    /// <summary>Plays for sixty days, and leaves a file for each time that he was taken down.</summary>
    public static void Raise(CharacterConstant hero, int seed, string folder)
    {
        using var player = new HonestPlayer(MinutesADay, hero, seed);
        var last = 0.0;
        player.GoesToFight = () =>
        {
            var hero = player.Contender;
            if (hero.Power < last * Step || hero.User.HeroList[0].ScenarioState.Count < Lessons)
                return;
            last = hero.Power;
            using var file = File.Create(Path.Combine(folder, $"{hero.Power:00000000}"));
            hero.User.WriteDelimitedTo(file);
            hero.Spirits.WriteDelimitedTo(file);
        };
        for (var day = 0; day < Days; day++)
            player.PlayDay();
    }

    /// <summary>The one whose power is nearest.</summary>
    public static Contender Find(string folder, double power)
    {
        var path = Directory.GetFiles(folder).MinBy(path => Math.Abs(Math.Log(PowerOf(path) / power)))!;
        using var file = File.OpenRead(path);
        return new(PowerOf(path), User.Parser.ParseDelimitedFrom(file),
            HeroPossessionMonsters_Info.Parser.ParseDelimitedFrom(file));
    }

    static int PowerOf(string path) => int.Parse(Path.GetFileName(path));

    public void SignIn()
    {
        EngineObject.DestroyNow(VezNetworkManger.Web);
        VezDataManager.NetData.SetUserData(User.Clone());
        foreach (var spirit in Spirits.Monsters)
            VezDataManager.Hero.AddPossession(spirit.Clone());
        VezDataManager.Hero.RefreshStatusInfo();
        VezTutorialManager.Instance.SetCompleteTutorialAll();
    }
}
