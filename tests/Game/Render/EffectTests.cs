using System.Numerics;
using Engine.Animation;
using Engine.Audio;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Game.Battle;
using Game.Model;
using Game.Render;
using Rules.Tables;
using static Rules.Tables.eCommonEffect;

namespace Game.Tests.Render;

public sealed class EffectTests() : EffectFixture(("Puff.xml", "<Object/>"), ("Puff_TAG.xml", "<Object/>"))
{
    [Fact]
    public void Every_common_effect_shows_something_and_goes()
    {
        for (var kind = None + 1; kind < MAX; kind++)
        {
            Effects.PlayEffectCommonRef(kind, Actor);
            World.Play(Row(kind).fDelayTime);
            var isSeen = false;
            for (var i = 0; i < 10; i++)
            {
                World.Step(0.1f);
                isSeen |= Effects.GameObject.GetAllBelow<ParticleSystem>().Exists(s => s.Count > 0);
            }
            Assert.True(isSeen, $"{kind} shows nothing");
            World.Play(Row(kind).fPlayTime);
            Assert.True(Playing.Count == (Row(kind).fPlayTime == 0 ? 1 : 0), $"{kind} doesn't keep its time");
            Effects.StopCommonEffect(kind);
            World.Step(Frame);
            Assert.Empty(Playing);
        }
    }

    [Theory]
    [InlineData(DmgCritical, 0.1f)]
    [InlineData(Explore_Lightning, 0.2f)] // tiles on a billboard
    [InlineData(Explore_Genesis, 0.5f)] // tiles of a layer, sorted meshes, a clip
    [InlineData(Explore_Poison, 0.4f)] // sheets that begin late, at sizes of their own
    [InlineData(BreakDust, 0.2f)] // only gravity grows
    public void One_used_a_thousand_times_looks_the_same_and_leaves_nothing_behind(eCommonEffect kind, float moment)
    {
        // Without their dice, which are thrown anew each time, all is the same.
        Effects.PreLoadEffect(kind);
        foreach (var board in Row(kind).Effect!.GetAllBelow<BillboardEffect>(inactive: true))
        {
            board.RandomRotZ = 10;
            board.Mirror = true;
        }
        foreach (var dice in Row(kind).Effect!.GetAllBelow<EF_RondomROt>(inactive: true))
        {
            dice.ScaleXYZ = 0.7f;
            dice.RotY = 25;
        }
        (string Look, int Objects)? first = null;
        for (var i = 0; i < 1000; i++)
        {
            // Others of another size, place and turn come between, and are cut short.
            var other = i % 3 * i;
            Actor.Transform.LocalScale = new(1 + other % 7 * 0.3f);
            Actor.Transform.Position = new(other % 50, 0, 0);
            var shown = Effects.PlayEffectCommonRef(kind, 0, Actor, "", new(0, other % 3, 0), Vector3.One, other * 30)!;
            World.Play(other == 0 ? moment : 0.1f, 0.1f);
            var look = LookOf(shown);
            if (other != 0)
                Effects.EndEffect(shown);
            World.Play(other == 0 ? 1.6f : 0.1f, 0.1f);
            Assert.Empty(Playing);
            if (other != 0)
                continue;
            first ??= (look, Objects);
            Assert.Equal(first, (look, Objects));
        }
        Effects.RemoveAllEffect();
        World.Step(Frame);
        Assert.Equal(2, Objects); // the manager and its pool
    }

    static string LookOf(GameObject effect) =>
        string.Join('\n', effect.GetAllBelow<Renderer>().Select(part => $"{part.Enabled} {part.Transform.ToWorld} {LookOf(part)}"));

    static string LookOf(Renderer part) => part switch
    {
        // A steady stream has now one particle more, now one less.
        ParticleSystem { Rate: not 0 } stream => $"{stream.Size} {stream.Gravity} {stream.Color}",
        ParticleSystem burst => $"{burst.Count} {burst.Size} {burst.Gravity} {burst.Color}",
        { Enabled: true, SharedMaterial: { } look } =>
            $"{look.Queue} {look.GetOffset("_MainTex")} {look.GetOffset("_Layer1Tex")} {look.GetColor("_TintColor")}",
        _ => "",
    };

    [Fact]
    public void Playing_what_is_in_the_pool_makes_no_garbage()
    {
        Row(Explore_Genesis).szCommonSoundType = "0";
        var effects = Effects;
        var bytes = 0L;
        for (var i = 0; i < 5; i++)
            bytes = Garbage.Of(() =>
            {
                effects.PlayEffectCommonRef(Explore_Genesis, Actor, "skill");
                effects.StopEffectAni(Actor, "skill");
                World.Play(2);
            });
        Assert.Equal(0, bytes);
    }

    [Fact]
    public void The_pool_lets_its_oldest_go()
    {
        var played = Enumerable.Range(0, 27).Select(_ => Effects.PlayEffectCommon(DmgNormal, default)).ToList();
        World.Play(2);
        Assert.Equal([.. Enumerable.Range(0, 27).Select(i => i >= 6)], played.Select(effect => (bool)effect));
        EngineObject.DestroyNow(played[6]);
        Assert.True(Effects.PlayEffectCommon(DmgNormal, default));
        Assert.Same(played[7], Effects.PlayEffectCommon(DmgNormal, default));
    }

    // The actor looks at 10 degrees and its point at 30; then it goes 5 to the right and turns by 40.
    [Theory]
    [InlineData(eEffectFollow.None, 15, 1.5f, 15, 0)]
    [InlineData(eEffectFollow.None_FRot, 35, 1.5f, 35, 0)]
    [InlineData(eEffectFollow.PosRot, 15, 1.5f, 75, 5)]
    [InlineData(eEffectFollow.Pos, 15, 1.5f, 15, 5)]
    [InlineData(eEffectFollow.Pos_FRot, 35, 1.5f, 35, 5)]
    [InlineData(eEffectFollow.Rot, 15, 1.5f, 75, 0)]
    [InlineData(eEffectFollow.NoneYZero, 15, 0, 15, 0)]
    [InlineData(eEffectFollow.NoneYZero_FRot, 35, 0, 35, 0)]
    public void Effects_begin_and_follow_as_their_row_says(
        eEffectFollow mode, float yaw, float height, float laterYaw, float laterX)
    {
        Row(Dot_Fire).iFollowObject = (int)mode;
        Actor.Transform.LocalYaw = 10;
        Actor.Transform.GetChild(0).LocalYaw = 20;
        var shown = Effects.PlayEffectCommonRef(Dot_Fire, 0, Actor, "", new(0, 0.5f, 0), Vector3.One, 5)!.Transform;
        AssertNear(new(0, height, yaw), shown.Position with { Z = shown.LocalYaw });
        Actor.Transform.Position = new(5, 0, 0);
        Actor.Transform.LocalYaw = 50;
        World.Step(Frame);
        AssertNear(new(laterX, height, laterYaw), shown.Position with { Z = shown.LocalYaw });
    }

    [Theory]
    [InlineData("motion", "hit eternal foreign")]
    [InlineData("eternal motion", "aura hit eternal foreign")]
    [InlineData("name", "eternal foreign")]
    [InlineData("nobody's", "aura hit eternal foreign")]
    [InlineData("lasting", "hit foreign")]
    [InlineData("passing", "aura eternal foreign")]
    [InlineData("all", "foreign")]
    [InlineData("kind", "hit eternal")]
    [InlineData("point", "aura eternal foreign")]
    [InlineData("buff", "hit eternal foreign")]
    [InlineData("hidden", "hit foreign")]
    [InlineData("skipped", "eternal")]
    public void Stopping_takes_only_what_is_meant(string what, string left)
    {
        var aura = Effects.PlayEffectCommonRef(Buff_Attack, Actor, "skill")!;
        var hit = Effects.PlayEffectCommonRef(DmgNormal, Actor, "skill")!;
        var eternal = Effects.PlayEffectCommonRef(Champion, Actor, "LOOP")!;
        var foreign = Effects.PlayEffectCommon(Buff_Attack, default, "skill")!;
        aura.Add<BuffItem>().Init(1, 1, 7);
        foreign.Add<BuffItem>().Init(2, 2, 7);
        switch (what)
        {
            case "motion": Effects.StopEffectAni(Actor, "skill"); break;
            case "eternal motion": Effects.StopEffectAni(Actor, "LOOP"); break;
            case "name": Effects.StopEffectContext(Actor, "skill"); break;
            case "nobody's": Effects.StopEffectContext(null, "skill"); break;
            case "lasting": Effects.StopAllLoopEffectRef(Actor); break;
            case "passing": Effects.StopAllEffectRef(Actor, bIncludeLoop: false); break;
            case "all": Effects.StopAllEffectRef(Actor, bIncludeLoop: true); break;
            case "kind": Effects.StopCommonEffect(Buff_Attack); break;
            case "point": Effects.StopEffectContext(Actor.Transform.GetChild(0).GameObject, DmgNormal); break;
            case "buff": Effects.StopCommonBuffEffect(7); break;
            case "hidden": Effects.HideLoopEffectRef(Actor); break;
            case "skipped": Effects.StopDelayTimeEffect(true); break;
        }
        World.Step(Frame);

        (string Name, GameObject Effect)[] all = [("aura", aura), ("hit", hit), ("eternal", eternal), ("foreign", foreign)];
        Assert.Equal(left, string.Join(' ', all.Where(one => Playing.Contains(one.Effect)).Select(one => one.Name)));
    }

    [Fact]
    public void Effects_close_by_a_state_or_by_fading_and_others_go_at_once()
    {
        var fades = Effects.PlayEffectCommonRef(Buff_Attack, Actor, "buff")!;
        var plain = Effects.PlayEffectCommonRef(Team_Red, Actor, "buff")!;
        var closes = Effects.PlayEffectCommonRef(Team_Blue, Actor, "buff")!;
        var waits = Effects.PlayEffectCommonRef(Team_Green, Actor)!;
        closes.Add<StatePlayer>().States.Add(new() { Name = "Team_Blue_Close" });
        Effects.StopEffectContextWithAnimator(Actor, "buff", 2);
        Effects.StopEffectContextWithAnimator(waits, 2);
        World.Play(0.15f, 0.05f);
        Assert.Equal("Team_Blue_Close", closes.Get<StatePlayer>()!.Current);
        Assert.InRange(fades.GetBelow<ParticleSystem>()!.Color.A, 0.3f, 0.7f);
        Assert.True(waits && !plain);
        World.Play(2);
        Assert.False(closes);
        Assert.Empty(Playing);
        Assert.Same(fades, Effects.PlayEffectCommonRef(Buff_Attack, Actor));
        Assert.Equal(1, fades.GetBelow<ParticleSystem>()!.Color.A);
    }

    [Theory]
    [InlineData("nothing", 1)]
    [InlineData("owner gone", 0)]
    [InlineData("stopped", 0)]
    [InlineData("closed", 0)]
    [InlineData("skipped", 0)]
    public void What_should_begin_later_does_unless_it_is_no_longer_wanted(string meanwhile, int count)
    {
        Assert.Null(Effects.PlayEffectCommonRef(Buff_Attack, 1, Actor, "buff", default, Vector3.One));
        World.Play(0.9f);
        Assert.Empty(Playing);
        switch (meanwhile)
        {
            case "owner gone": EngineObject.DestroyNow(Actor); break;
            case "stopped": Effects.StopEffectContext(Actor, "buff"); break;
            case "closed": Effects.StopEffectContextWithAnimator(Actor, "buff", 2); break;
            case "skipped": Effects.StopDelayTimeEffect(true); break;
        }
        World.Play(0.3f);
        Assert.Equal(count, Playing.Count);
    }

    [Fact]
    public void An_effect_is_heard_when_it_is_seen()
    {
        EngineObject.Instantiate(Content.Load<GameObject>("Sound/AudioController/AudioController_Main")!);
        Effects.PlayEffectCommonRef(DmgCritical, 1, Actor, "", default, Vector3.One);
        World.Play(0.9f);
        Assert.Empty(Heard());
        World.Play(0.15f);
        Assert.Equal(["hit_critical"], Heard());

        IEnumerable<string> Heard()
        {
            List<Voice> voices = [];
            World.Service<SoundService>().Mixer.List(voices);
            return voices.Select(voice => voice.Id);
        }
    }

    [Fact]
    public void The_warning_of_a_strip_is_as_wide_and_as_long_as_the_skill()
    {
        var warning = Effects.PlayEffectCommonRef(Area_Pre_Square, 0, Actor, "", default, new(2, 0, 8))!;
        var strip = warning.GetBelow<ParticleSystem>()!;
        World.Play(3);
        AssertNear(new(-4, 0, 0), strip.Bounds.Lowest with { Y = 0 }); // the box is as wide as it is long
        Assert.Equal(8, strip.Bounds.Highest.Z, 0.001f);
    }

    // ---- The effects of motions

    [Fact]
    public void Every_effect_that_a_motion_names_is_there()
    {
        var paths = Content.NamesOf(typeof(GameObject))
            .SelectMany(body => Tables.MotionEffect.GetEffectContext(Path.GetFileName(body)) ?? [])
            .SelectMany(motion => motion.arrEffResPath)
            .Distinct()
            .ToList();
        Assert.NotEmpty(paths);
        Assert.All(paths, path => Assert.True(Content.Exists<GameObject>(path), path));
    }

    /// <summary>
    /// The effects of somebody whose run raises dust at once and has an aura from half a second on, and who has another
    /// effect all the time.
    /// </summary>
    EffectInfo NewRunner(string dust = "Fx/Dust")
    {
        Tables.MotionEffect.AddEffectContext("Runner",
        [
            Motion("RUN", (dust, 0, 0.2f), ("Fx/Aura_Attack", 0.5f, 0)),
            Motion("LOOP", ("Fx/Champion", 0, 1)),
        ]);
        var info = new EffectInfo();
        Assert.True(info.SetMotionEffectContext("Runner", Actor));
        return info;

        static EffectContext Motion(string name, params (string Path, float Start, float Seconds)[] all) => new()
        {
            arrAniName = [.. all.Select(_ => name)],
            arrEffResPath = [.. all.Select(effect => effect.Path)],
            arrDelayTime = [.. all.Select(effect => effect.Start)],
            arrPlayTime = [.. all.Select(effect => effect.Seconds)],
            arrDummyPath = [.. all.Select(_ => "Dum_Hit")],
            arrPreLoad = [.. all.Select(_ => true)],
            arrFollowObject = new int[all.Length],
            arrEffRes = new GameObject?[all.Length],
        };
    }

    /// <summary>Answers which effects begin when a clip of one second has come to that time.</summary>
    string Begins(EffectInfo info, float time, Wrap wrap = Wrap.Loop, float speed = 1)
    {
        var player = new GameObject("Body").Add<ClipPlayer>();
        player.AddClip(new("RUN", 1, false, []));
        var clip = player["RUN"]!;
        var before = Playing;
        clip.Time = time;
        clip.Wrap = wrap;
        clip.Speed = speed;
        info.CheckMotionEffect(clip, Actor, Vector3.One);
        return string.Join(' ', Playing.Except(before).Select(effect => effect.Name[..^"(Clone)".Length]));
    }

    [Fact]
    public void A_motion_plays_its_effects_once_a_round_and_takes_the_lasting_ones_along()
    {
        var info = NewRunner();
        info.PlayEternalEffect("LOOP", Actor, Vector3.One);
        info.PlayMotionEffect("RUN");
        Assert.Equal("", Begins(info, 0.1f, speed: 0));
        Assert.Equal("Dust", Begins(info, 0.1f));
        Assert.Equal("", Begins(info, 0.4f));
        Assert.Equal("Aura_Attack", Begins(info, 0.5f));
        Assert.Equal("", Begins(info, 0.9f));
        Assert.Equal("Dust", Begins(info, 1.1f));
        info.StopMotionEffect("RUN", Actor);
        info.StopMotionEffect("LOOP", Actor);
        info.PlayMotionEffect("IDLE");
        Assert.Equal("", Begins(info, 0.9f));
        World.Play(3);
        Assert.Equal("Champion(Clone)", Assert.Single(Playing).Name);
    }

    [Fact]
    public void A_clip_that_is_set_back_plays_again_only_what_it_is_told_to()
    {
        var info = NewRunner();
        info.PlayMotionEffect("RUN");
        Assert.Equal("Dust Aura_Attack", Begins(info, 0.6f, Wrap.Once));
        Assert.Equal("", Begins(info, 0.3f, Wrap.Once));
        info.ReSetPlayered("RUN", bPlayed: false, iCurFrame: 9);
        Assert.Equal("Aura_Attack", Begins(info, 0.6f, Wrap.Once));
        info.ReSetPlayeredTime("RUN");
        Assert.Equal("", Begins(info, 0.3f));
        info.PlayMotionEffect("RUN");
        info.ReSetPlayered("RUN", bPlayed: true, 0);
        Assert.Equal("", Begins(info, 0.9f));
    }

    [Theory]
    [InlineData(false, "", false, "Puff")]
    [InlineData(true, "", false, "Puff_TAG")]
    [InlineData(true, "PcBot", false, "Puff")]
    [InlineData(true, "", true, "Puff")]
    public void A_hero_who_has_just_taken_over_has_effects_of_his_own(
        bool hasTakenOver, string tag, bool isPreloaded, string effect)
    {
        var info = NewRunner("Puff");
        info.PlayMotionEffect("RUN");
        Assert.Equal("Puff", Begins(info, 0));
        if (isPreloaded)
            info.PreloadEffectResources(["RUN"]);
        Actor.Get<PlayerLifeObject>()!.INSTagMode = hasTakenOver;
        Actor.Tag = tag;
        info.PlayMotionEffect("RUN");
        Assert.Equal(effect, Begins(info, 0));
    }
}
