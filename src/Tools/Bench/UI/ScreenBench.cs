using System.Diagnostics;
using Game.App;
using Game.UI.Framework;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;
using Tools.Bench.Battle;
using Tools.View;

namespace Tools.Bench.UI;

/// <summary>The bags in the real lobby, without a server and without drawing.</summary>
sealed class ScreenBench : IBench
{
    const int Few = 30, Many = 999;
    const float Frame = 1 / 30f;

    static readonly PopupUIType[] screens =
    [
        PopupUIType.LobbyHeroInventory, PopupUIType.LobbyRuneInventory, PopupUIType.LobbyStorageBox,
        PopupUIType.LobbyCoreInventory,
        PopupUIType.LobbyHeroCostume, PopupUIType.LobbyProductionPopupUI, PopupUIType.LobbyItemCollection,
    ];

    Client client = null!;

    public string Name => "screens";

    public IEnumerable<Row> Rows
    {
        get
        {
            Viewer.Prepare();
            UserFolder.Root = Directory.CreateTempSubdirectory("bench-").FullName;
            Log.Shown = Severity.Error;
            using (client = new(Project.Here.Output, null, WindowKind.None))
            {
                StepUntil<SplashScene>();
                Trial.SignIn(1, CharacterConstant.SINA);
                VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
                StepUntil<LobbyScene>();
                VezDataManager.Hero.ProductionLevel = 1;
                FillOtherBags(VezDataManager.Hero);
                var few = TimeOpening(Few);
                var many = TimeOpening(Many);
                yield return new Figure($"opening the gear with {Many} pieces, {many:0.00} ms", 3,
                    $"x the same with {Few}, {few:0.00} ms", () => many / few);
                foreach (var screen in screens)
                {
                    Open(screen);
                    for (var i = 0; i < 60; i++)
                        client.World.Step(Frame);
                    yield return new Figure($"a frame in which {screen} stands open", 0, "bytes", () => Middle(AllocatedInFrame));
                    VezUIManager.Instance.HideAllPopupUI();
                }
            }
            Directory.Delete(UserFolder.Root, recursive: true);
        }
    }

    void StepUntil<T>() where T : BaseScene
    {
        while (VezSceneManager.CurrentScene is not T or SplashScene { IsLoading: true }
            || VezSceneManager.Instance.IsLoading
            || AutoFade.isFade
            || !TableLoader.Instance.IsDoneLoad)
            client.World.Step(Frame);
    }

    /// <summary>Enough for some pages of each list, so that rows stand there.</summary>
    static void FillOtherBags(HeroData hero)
    {
        hero.AddRuneList(Some(VezTemplateManager.ItemRune.Collection.Values,
            (row, index) => new RuneStone { RuneIdx = index, RuneId = (int)row.m_uID, Grade = 1 }));
        hero.AddCostumeList(Some(VezTemplateManager.ItemCostume.Collection.Values,
            (row, index) => new OvrinCommon.Costume { CostumeIdx = index, CostumeId = (int)row.m_uID, Grade = 1 }), false);
        hero.AddMaterials(Some(VezTemplateManager.Storage.Collection.Values, (row, index) => new Material
        {
            MaterialIdx = index,
            MaterialId = (int)row.m_uID,
            MainType = (int)row.m_eMaterialMainType,
            MaterialEa = 9,
        }), false);
        var cores = Some(VezTemplateManager.ItemCore.Collection.Values,
            (row, index) => new OvrinCommon.Core { CoreIdx = index, CoreId = (int)row.m_uID, CoreType = (int)row.m_eCoreType });
        foreach (var core in cores)
            hero.AddCore(Rules.Model.Core.Create(core), false);

        static IEnumerable<T> Some<TRow, T>(IEnumerable<TRow> rows, Func<TRow, int, T> make) =>
            rows.Take(100).Select((row, i) => make(row, 1_000 + i));
    }

    /// <summary>Milliseconds until the end of its first frame. All pieces are on the tab that it opens with.</summary>
    double TimeOpening(int pieces)
    {
        var hero = VezDataManager.Hero;
        var weapons = VezTemplateManager.ItemEquip.Collection.Values
            .Where(row => row.m_eCharacter == hero.Type && row.m_eMainClass == InventoryType.WEAPON).ToList();
        for (var count = hero.item_inventory.Count; count < pieces; count = hero.item_inventory.Count)
            hero.AddItem(NewHero.PlainItem(weapons[count % weapons.Count], 1_000_000 + count), false);
        Compiled.Run(() => TimeOpening());
        return Middle(TimeOpening);
    }

    double TimeOpening()
    {
        var start = Stopwatch.GetTimestamp();
        Open(PopupUIType.LobbyHeroInventory);
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        VezUIManager.Instance.HideAllPopupUI();
        client.World.Step(Frame);
        return time;
    }

    void Open(PopupUIType screen)
    {
        VezProxyManager.GetGameProxy()!.ShowPopupUI(screen);
        client.World.Step(Frame);
        if (!VezUIManager.Instance.FindActivePopupUI(screen))
            throw new InvalidOperationException($"{screen} has not opened, but {VezUIManager.Instance.GetActivePopup()}");
    }

    double AllocatedInFrame()
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        client.World.Step(Frame);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    static double Middle(Func<double> measure) =>
        Enumerable.Range(0, 301).Select(_ => measure()).Order().ElementAt(150);
}
