/*
 * Plays heroes by key presses, frame by frame, and judges them by their state, the damage dealt
 * and what the camera shows. Everything that waits ends up in Film, which steps the game, repeats
 * a key, keeps both sides alive, takes pictures and fails when time runs out; Until is Film
 * without pictures. Enter or the duel test must set the player first, and RunIntoTheHall sets the
 * place to which Regroup later brings the fight back. The flag isMortal decides whether Film heals
 * the heroes.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Audio;
using Engine.Core;
using Engine.Graphics;
using Engine.Input;
using Game.App;
using Game.Battle;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;
using static Rules.Fight.ePlayerFsm;

namespace Playthrough.Tests;

/// <summary>
/// Each hero goes through all that it can do, by keys, in the first hall of a stage. Its monsters take any beating.
/// </summary>
public sealed class FightingTests : Journey
{
    const uint OldBoulder = 1013;
    /// <summary>
    /// Film gives this to monsters as their greatest health and to heroes as healing in each frame,
    /// so that no fight ends before the test is done with it.
    /// </summary>
    const int Endless = 100_000_000;

    Person player = null!;
    /// <summary>
    /// Where the fight began, set by RunIntoTheHall. In a duel it stays at default, and Regroup
    /// then moves nobody.
    /// </summary>
    Vector3 beginning;
    /// <summary>
    /// While false, Film heals the heroes in each frame. It must be true wherever lost health or
    /// death is to be seen.
    /// </summary>
    bool isMortal;

    static PlayerFsmLifeObject Hero => VezPlayerManager.Instance.GetMainPlayerScript<PlayerFsmLifeObject>()!;

    /// <summary>
    /// Broken and trap monsters are left out, so Regroup doesn't move them and their losses don't
    /// count as damage dealt.
    /// </summary>
    static List<MonsterFsmLifeObject> Monsters => VezPlayerManager.Instance.GameObject
        .GetAllBelow<MonsterFsmLifeObject>()
        .FindAll(one => one.MobType is not (MonsterType.BROKEN_MONSTER or MonsterType.TRAP_MONSTER));

    /// <summary>The health that all monsters have lost.</summary>
    static int Dealt => Monsters.Sum(one => one.Attr.MaxHP - one.Attr.HP);

    [Theory]
    [InlineData(CharacterConstant.RESIAK, 0)]
    [InlineData(CharacterConstant.SINA, 13)]
    [InlineData(CharacterConstant.RAI, 11)]
    public void A_hero_does_all_it_can_and_falls_in_the_end(CharacterConstant kind, int stagesCleared)
    {
        Enter(kind, stagesCleared);
        RunIntoTheHall();
        Strike();
        UseSkills("skill");
        Rage();
        CallForHelp();
        DodgeAndFail();

        // Healing stops before the health is cut, or the next frame would fill it up again. Of 500
        // points 499 go, and the next blow that hurts him ends him.
        isMortal = true;
        Hero.SetMinusHp(Hero.Attr.HP - 1);
        Until(Dead);
        // Popups are compared by their order in the enum: the message or anything above it ends
        // the film.
        Film("dies", () => VezUIManager.Instance.GetActivePopup() >= PopupUIType.UIType_Message, every: 8);
    }

    [Theory]
    [InlineData(CharacterConstant.RESIAK)]
    [InlineData(CharacterConstant.SINA)]
    [InlineData(CharacterConstant.RAI)]
    public void In_a_linked_change_one_flies_out_of_the_picture_and_the_other_flies_in(CharacterConstant kind)
    {
        Enter(kind, 0);
        RunIntoTheHall();
        // The second link starts with the partner whom the first brought in, so both directions of
        // the change are played.
        Link("out");
        Link("back");
    }

    [Theory]
    [InlineData(CharacterConstant.RESIAK)]
    [InlineData(CharacterConstant.SINA)]
    [InlineData(CharacterConstant.RAI)]
    public void In_a_duel_a_linked_change_flies_out_of_the_picture_and_in_as_well(CharacterConstant kind)
    {
        player = Begin($"{kind}", kind, SystemLanguage.English, [.. ArenaSteps.Veteran, "wear 5"]);
        player.OpenLeague("Duel");
        player.Click("Btn_1");
        // The count is waited for first, so that the check for a free attack button belongs to the
        // duel and not to the screens before it.
        player.WaitFor("the count", () => VezDataManager.Hero.IsPvPCountDown);
        player.WaitFor("the duel", () => Person.CanClick("Attack") && !VezControllerManager.Instance.IsWarping());
        player.ShootNow("begins");
        player.Press(Key.Z);
        Assert.False(Person.CanClick("Panel(Zoom)"));
        Assert.False(VezDataManager.Option.CameraZoom, "a duel shows both, always");
        Link("duel-out");
        Link("duel-back");
    }

    /// <summary>Whoever fights begins a skill, and hands it on.</summary>
    void Link(string way)
    {
        Regroup();
        Hero.SetForceRagePointMax();
        // A second link follows soon after the first, and the skill might still be cooling down.
        VezPlayerManager.Instance.ReSetSkillSlotCoolTime(ActiveSlotType.SKILL_1ST);
        // Rage may have lasted from the link before, and then R isn't pressed.
        if (!Hero.IsRageMode())
            Until("rage", () => Hero.IsRageMode(), Key.R);
        Until(BIdle);
        Until(INS, Key.K);
        // Kept now, because Hero gives another object as soon as the partner has taken over.
        var leaving = Hero;
        Until(INSTagOut, Key.K);
        var left = false;
        var within = 0;
        Film(way, () =>
        {
            // Once seen outside the picture while tagging out, it stays noted, even when later
            // frames show something else.
            left |= leaving.CurFsm == INSTagOut && !IsInPicture(leaving);
            // Counts frames in which the newcomer is visible while his body is more than 1 away
            // from where he stands, that is, while he is still flying in.
            if (Hero != leaving
                && Hero.CurFsm == INSTagIn
                && IsInPicture(Hero)
                && Vector3.Distance(GetBody(Hero), Hero.Transform.Position) > 1)
                within++;
            // Over only when the partner leads, has finished coming in and the one who left is
            // switched off.
            return Hero != leaving && Hero.CurFsm is not INSTagIn && !leaving.GameObject.ActiveSelf;
        }, every: 1);
        Assert.True(left, $"{way}: it has not left the picture");
        Assert.True(within > 0, $"{way}: it was seen on its way in for {within} frames");
        Until("the end of the skill", () => Hero.CurFsm == BIdle);
    }

    /// <summary>
    /// In a linked change the animated body leaves the hero's own position, so picture checks go by
    /// the body. It is found even while inactive.
    /// </summary>
    static Vector3 GetBody(PlayerFsmLifeObject hero) => hero.GetBelow<ClipPlayer>(inactive: true)!.Transform.Position;

    static bool IsInPicture(PlayerFsmLifeObject hero) => VezCameraManager.Instance.IsTargetInScreen(GetBody(hero), 0);

    void Enter(CharacterConstant kind, int stagesCleared)
    {
        player = Begin($"{kind}", kind, SystemLanguage.English, "setlevel 30", "learnskills", $"setstory {stagesCleared}");
        var own = VezDataManager.Hero;
        var number = (int)kind;
        // Follower and possession are written straight into the hero's data, before the stage is
        // loaded. CallForHelp needs both: the one to be called with C, the other to become a
        // spirit with E. The indexes 9001 and 9002 only serve to find them again.
        own.AddFollower(new() { FollowerIdx = 9001, FollowerId = number, Grade = 1 });
        own.SetEquipFollowerIdx(9001);
        own.AddPossession(new() { PossessionIdx = 9002, MonsterPcid = 2000 + number, Grade = 1 });
        own.EquipedPossession = own.GetPossessionData(9002)!.GetPossessionData;
        player.Click("WorldMap");
        player.Click("Story");
        player.Click("Start");
        player.WaitForScene(SceneType.GameScene);
        // A seed of his own for each hero, so that the rolls of a fight repeat from run to run.
        Dice.Seed(number);
        player.WaitFor("the talk to be over", () =>
        {
            // Each look closes an open talk. The button alone isn't enough to go on: a talk may
            // still be reserved, or a warp be running.
            if (VezUIManager.Instance.GetActivePopup() == PopupUIType.TalkScriptPopupUI)
                VezProxyManager.GetGameProxy()!.OnTalkEscape();
            return Person.CanClick("Attack")
                && !VezUIManager.Instance.ReservedTalkPopup
                && !VezControllerManager.Instance.IsWarping();
        });
    }

    void RunIntoTheHall()
    {
        player.Hand.Hold(Key.W);
        Until(Run);
        Film("runs", () => Monsters.Count > 0, every: 12);
        player.Hand.Release(Key.W);
        // Three seconds on the game's clock, and the hero must have come to rest as well.
        var gathered = Time.Now + 3;
        Until("the monsters to gather", () => Time.Now > gathered && Hero.CurFsm == BIdle);
        // The spawner nearest to the hero marks the middle of the fight. MinBy throws if there is
        // none.
        beginning = Person.Seen<SpawnMonster>()
            .Select(fight => fight.Transform.Position)
            .MinBy(place => Vector3.Distance(place, Hero.Transform.Position));
    }

    /// <summary>
    /// Every fight drifts to a wall. This brings it back: the hero to one side of where it began, the monsters to the
    /// other.
    /// </summary>
    void Regroup(float apart = 5)
    {
        if (beginning == default)
            return; // a duel has no hall
        Until(BIdle);
        // The camera's right, so that the two sides stand left and right in the picture.
        var across = Camera.Main!.Transform.Right;
        Hero.SetForcePosition(beginning - across * apart / 2);
        foreach (var (i, monster) in Monsters.Index())
        {
            // Rows of three, one behind the other: with 5 apart, the fifth monster (i = 4) is in
            // row 1 at place 0, so it stands 2.5 + 1.5 = 4 to the right, in the middle. Its
            // neighbours are 2 to either side.
            var row = i / 3;
            var place = i % 3 - 1;
            monster.SetForcePosition(beginning + across * (apart / 2 + row * 1.5f) + across.Turned(90) * place * 2);
        }
    }

    void Strike()
    {
        var states = new List<ePlayerFsm>();
        // Farther apart than usual, so that a hero who fights at close quarters has to dash before
        // his first blow.
        Regroup(apart: 11);
        player.Hand.Press(Key.J);
        Film("dashes", () =>
        {
            // Noted in each frame, as a short state would otherwise be missing from the sequence
            // checked at the end.
            states.Add(Hero.CurFsm);
            return Dealt > 0;
        }, every: 1);

        // All that follows up to the next film is read in the frame of the first damage. Flash,
        // number, sound and pause pass quickly, so no step may come between.
        var struck = Monsters.First(one => one.Attr.HP < one.Attr.MaxHP);
        var stood = struck.Transform.Position;
        Assert.True(struck.Get<Game.Render.CRTRendererSetting>()!.IsShining, "no flash");
        Assert.NotEmpty(Person.Seen<HUDDamage>());
        var voices = World.Current.Service<SoundService>().Voices;
        Assert.Contains(voices, voice => voice.Source == struck.Transform && voice.Id.Contains("Hit"));
        var froze = struck.IsPauseMotion();
        var shook = false;
        var pushed = 0f;
        Film("chains", () =>
        {
            states.Add(Hero.CurFsm);
            shook |= Camera.Main!.Shift != default;
            // From the first shake on, only the fourth blow or rest after it is allowed, so an
            // earlier blow that shakes the camera fails here.
            Assert.True(!shook || Hero.CurFsm is NAtk4 or BIdle, "a light blow shakes the camera");
            pushed = Math.Max(pushed, Vector3.Distance(stood, struck.Transform.Position));
            // J is tapped until the fourth blow has begun and then left alone, or a new chain
            // would start.
            if (!states.Contains(NAtk4))
                Tap(Key.J);
            return states.Contains(NAtk4) && Hero.CurFsm != NAtk4;
        }, every: 2);
        Assert.True(froze, "he didn't stop for a moment");
        Assert.True(shook, "no blow shook the camera");
        Assert.True(pushed > 0.3f, $"he was pushed by {pushed}");
        ePlayerFsm[] opening = Hero.IsRangeObject() ? [NAtk1] : [NAtkDash, NAtkDashAtk];
        // Distinct keeps the first of each state in order, and rests are dropped. A hero at close
        // quarters thus gives dash, dash attack and blows 2 to 4, one who strikes from afar blows
        // 1 to 4.
        Assert.Equal([.. opening, NAtk2, NAtk3, NAtk4], states.Distinct().Where(state => state != BIdle));
    }

    void UseSkills(string name)
    {
        foreach (var (key, slot) in ((Key, ActiveSlotType)[])
        [
            (Key.K, ActiveSlotType.SKILL_1ST),
            (Key.L, ActiveSlotType.SKILL_2ND),
            (Key.Semicolon, ActiveSlotType.SKILL_3RD),
        ])
        {
            // A link exists where the skill id isn't 0, so a slot has between none and three of
            // them.
            var links = Enumerable.Range(1, 3).Count(link => Hero.Skills.GetSkillID(slot, link) != 0);
            var clips = new HashSet<string>();
            var before = Dealt;
            Regroup();
            Until(INS, key);
            Film($"{name}{(int)slot}", () =>
            {
                // The key is tapped while a clip is new or links are still to come. With two links
                // it goes on through the first clip and once more in the first frame of the
                // second, which must lead to no third.
                if (Hero.CurFsm == INS && clips.Add(Hero.CurAniName) | clips.Count < links)
                    Tap(key);
                return Hero.CurFsm is not (INS or NAtkDash); // it rushes after those whom a link has thrown back
            });
            Assert.True(links == clips.Count, $"only {string.Join(", ", clips)}, and then {Hero.CurFsm}");
            // No key is pressed here: the blow may land after the animation has ended.
            Until($"{key} to hurt", () => Dealt > before);
        }
    }

    void Rage()
    {
        // J goes on striking until the blitz is offered, which can take much longer than a normal
        // wait.
        Until("the blitz", () => Person.Seen<BlitzAttackUI>().Single().IsOffered, Key.J, seconds: 60);
        Until(INSBlitz, Key.F);
        Film("blitz", () => Hero.CurFsm != INSBlitz);
        Regroup();
        Hero.SetForceRagePointMax();
        Until("rage", () => Hero.IsRageMode(), Key.R);
        Film("rages", () => Hero.CurFsm == BIdle);
        // The ids of all who lead during one skill. Exactly two show that the partner took his
        // turn.
        var bodies = new HashSet<uint>();
        Until(INS, Key.K);
        Film("in-turn", () =>
        {
            bodies.Add(Hero.UnitID);
            Tap(Key.K);
            return Hero.CurFsm == BIdle;
        });
        Assert.Equal(2, bodies.Count);
        Until("the rage to end", () => !Hero.IsRageMode(), seconds: 30);
    }

    void CallForHelp()
    {
        // Single also asserts that the follower given in Enter has come along into the stage.
        var follower = Person.Seen<FollowerFsmLifeObject>().Single();
        Regroup();
        Until("the follower", follower.IsVisible, Key.C);
        Film("follower", () => !follower.IsVisible(), every: 8);

        var own = Hero.UnitID;
        Until(TagIn, Key.Q);
        // The partner's unit id is the hero's plus 1000: 1 would become 1001.
        Assert.Equal(own + 1000, Hero.UnitID);
        Film("partner", () => Hero.CurFsm == NAtk4, Key.J);
        UseSkills("partner");

        Regroup();
        Until("the spirit", () => Hero.IsSpiritMob(), Key.E);
        Film("spirit", () => Hero.CurFsm == NAtk3, Key.J);
        Until(INS, Key.K);
        Film("spirit", () => Hero.CurFsm != INS);
        // The spirit goes by itself, so no key is pressed. Only then does Q bring back the hero
        // with whom it all began.
        Until("the spirit to go", () => !Hero.IsSpiritMob(), seconds: 40);
        Until("the hero", () => Hero.UnitID == own, Key.Q, seconds: 20);
    }

    /// <summary>A boulder leaps on whoever is near, twice.</summary>
    void DodgeAndFail()
    {
        // The other monsters are switched off, so that whatever hits the hero comes from the
        // boulder.
        foreach (var monster in Monsters)
            monster.GameObject.SetActive(false);
        var serial = VezSpawnManager.Instance.GetNextSerialID();
        var boulder = VezPlayerManager.Instance
            .CreateMonster(serial, OldBoulder, Hero.Transform.Position, Quaternion.Identity, eSpawnType.None)!
            .Get<MonsterFsmLifeObject>()!;
        Regroup();
        Until("the boulder's leap", IsAboutToLand, seconds: 60);
        // Healing stops before the health is read, or it would hide a blow that hit in spite of
        // the dodge.
        isMortal = true;
        var health = Hero.Attr.HP;
        Until(Dodge, Key.Space);
        Film("dodges", () => Hero.CurFsm != Dodge, every: 3);
        Assert.Equal((BIdle, health), (Hero.CurFsm, Hero.Attr.HP));

        // Healed again, because now he stands still and takes the blow.
        isMortal = false;
        Regroup();
        Until("to be thrown", () => Hero.CurFsm == DmgKnockDown, seconds: 60);
        Film("is-thrown", () => Hero.CurFsm == Up);
        Film("gets-up", () => Hero.CurFsm == BIdle);

        // The dodge only fits a short part of the leap: from 0.42 of the clip until 0.47. The hero
        // must also be at rest, so that he is free to obey the key.
        bool IsAboutToLand() => Hero.CurFsm == BIdle
            && boulder.CurAniName.EndsWith("_INS1")
            && boulder.IsUpperNormalizedTimeCurAnimation(0.42f)
            && !boulder.IsUpperNormalizedTimeCurAnimation(0.47f);
    }

    void Tap(Key key)
    {
        // Called in each frame, it presses again only when the hand has finished the last press,
        // so presses don't pile up.
        if (player.Hand.IsDone)
            player.Hand.Press(key);
    }

    void Until(ePlayerFsm state, Key? key = null) => Until($"{state}", () => Hero.CurFsm == state, key);

    void Until(string what, Func<bool> isSo, Key? key = null, float seconds = 20) => Film(what, isSo, key, 0, seconds);

    /// <summary>Plays on until something is so, and takes pictures meanwhile. Nobody dies of it.</summary>
    /// <param name="key">It is pressed again and again.</param>
    /// <param name="every">Of so many frames one is kept as a picture; 0 for none.</param>
    void Film(string what, Func<bool> isOver, Key? key = null, int every = 5, float seconds = 8)
    {
        // The condition is asked before the first step, so what is already so costs no frame and
        // presses no key.
        for (var frame = 0; !isOver(); frame++)
        {
            // Thirty frames count as a second: with 8 seconds it fails at frame 241.
            if (frame > seconds * 30)
                Assert.Fail($"{what}: {Hero.Name} is in {Hero.CurFsm} with {Hero.Attr.HP} health, "
                    + $"among {string.Join(", ", Monsters.Select(one => one.CurAniName))}");
            if (key != null)
                Tap(key.Value);
            // Asked anew in each frame, since monsters may come later. Those already raised are
            // passed over.
            foreach (var monster in Monsters.Where(one => one.Attr.MaxHP < Endless))
                monster.Attr.SetMaxHP(Endless);
            // Heals all heroes in sight and not just the one who leads, as partners fight too.
            if (!isMortal)
                foreach (var fighter in Person.Seen<PlayerFsmLifeObject>())
                    fighter.Attr.AddHP(Endless);
            // The division is only reached when pictures are wanted, so 0 is allowed. With 5,
            // frames 0, 5, 10 and so on are kept.
            player.Step(every > 0 && frame % every == 0 ? what : null);
        }
    }
}
