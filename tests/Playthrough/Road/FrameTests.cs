using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>What may come over any screen: a step of the tutorial, a full disk, a service that is gone.</summary>
public sealed class FrameTests : Journey
{
    const uint Step = 99000;

    [Fact]
    public void The_lobby_outlasts_a_step_of_the_tutorial_a_full_disk_and_a_service_that_is_gone()
    {
        using var player = new Person("Frame", server, home, SystemLanguage.English);
        player.Watch(1.5f);
        player.Shoot("logo");
        player.WaitFor("the tables", () => VezSceneManager.CurrentScene is SplashScene { LoadingProgress: > 0.3f });
        player.Shoot("progress");
        MakeHero(player, "Odessa");
        player.Watch(3);

        FollowTheArrow(player);
        FillTheDisk(player);
        LoseTheService(player);
    }

    static void FollowTheArrow(Person player)
    {
        var tutorials = VezTutorialManager.Instance;
        var menu = (RectTransform)GameObject.Find("Menu")!.Transform;
        var path = menu.Path;
        var corners = menu.WorldCorners;
        Tables.Tutorial.AddToCollection(new()
        {
            m_uID = Step, m_iGroupID = 9900, m_uArrowAngle = 180,
            m_eStartCheck = TutoTermsType.LOBBY_ENTER, m_szTutoStartParam = "0", m_eEndCheck = TutoTermsType.BUTTON_CLICK,
            m_szTutoUIPrefab = path[(VezUIManager.Instance.GetCanvas()!.Transform.Path.Length + 1)..],
        });
        Assert.True(Person.CanClick("Mail"));
        Assert.True(tutorials.CheckStartTutorial(Step, TutoTermsType.LOBBY_ENTER, "0"));
        player.Watch(1);
        player.Shoot("tutorial");
        Assert.True(IsWhereItWas());
        Assert.False(Person.CanClick("Mail"));
        player.Click("Menu");
        tutorials.CheckEndTutorial(Step, TutoTermsType.BUTTON_CLICK, false);
        player.Watch(1);
        Assert.Equal((path, true), (menu.Path, IsWhereItWas()));

        bool IsWhereItWas() =>
            (menu.WorldCorners.Min - corners.Min).Length() + (menu.WorldCorners.Max - corners.Max).Length() < 0.01f;
    }

    void FillTheDisk(Person player)
    {
        var file = Path.Combine(home, "options.json");
        File.Delete(file);
        Directory.CreateDirectory(file);
        Preferences.Save();
        player.Read(LocalizeSetting.GetText(ConstString.SAVING_FAILED));
        player.Watch(0.5f);
        player.Shoot("disk");
        player.Click(Confirm);
        Directory.Delete(file);
    }

    void LoseTheService(Person player)
    {
        player.Expect("Connection refused");
        server.Die();
        for (var i = 0; i < 3; i++)
        {
            World.Current.Pause(true);
            World.Current.Pause(false);
            player.WaitFor("the service to be given up", () => !QRVUtility.IsAsking);
        }
        player.Watch(0.5f);
        player.Shoot("service");
        server.ComeBack();
        player.ClickWords(LocalizeSetting.GetText(ConstString.COMMON_BUTTON_RETRY));
        player.Read(TouchToStart);
        player.Touch();
        player.WaitForScene(SceneType.LobbyScene);
    }
}
