/*
 * Brings a whole game into the lobby with a ready-made hero, for tests that need real tables. The
 * constructor plays to the title, removes the network object, resets the banners, hands over the
 * user data, lets the caller change the hero and only then enters the lobby. The static members
 * look up the current managers at each use, so they work only while such a lobby is up, and Play
 * or GoTo moves its world on.
 */
using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>
/// The lobby with the game's own tables, without a window or a server. Sina is played, and has a follower.
/// </summary>
sealed class LobbyFixture : IDisposable
{
    public const uint FollowerId = 1;

    public readonly GameFixture Game = GameFixture.Whole();
    /// <summary>
    /// Incremented before use, so the first index handed out is 101.
    /// </summary>
    long lastIndex = 100;

    /// <param name="prepare">Changes the hero before the lobby opens.</param>
    public LobbyFixture(Action<HeroData>? prepare = null)
    {
        Game.PlayToTitle();
        EngineObject.DestroyNow(VezNetworkManger.Web);
        VezDataManager.GameData.m_dicBannerInfo.Clear(); // they outlive a game in this process
        foreach (var (group, banner) in new GameData().m_dicBannerInfo)
            VezDataManager.GameData.m_dicBannerInfo[group] = banner;
        var hero = NewHero.Create(CharacterConstant.SINA, "Odessa", () => ++lastIndex);
        // The same index has to stand in EquipFollowerIdx, as the key in FollowerList and in
        // FollowerIdx, or the follower would not be found as the equipped one.
        hero.EquipFollowerIdx = ++lastIndex;
        hero.FollowerList[lastIndex] = new()
        {
            FollowerIdx = lastIndex,
            FollowerId = (int)FollowerId,
            Grade = 1,
            Equipped = true,
        };
        VezDataManager.NetData.SetUserData(new()
        {
            SessionId = "s",
            UserIdx = 7,
            ActiveHeroIdx = hero.HeroIdx,
            HeroList = { hero },
        });
        // The callback gets the hero that the data manager holds after SetUserData, not the local
        // one.
        prepare?.Invoke(VezDataManager.Hero);
        Game.PlayToLobby();
    }

    public static GameProxy Events => VezProxyManager.GetGameProxy()!;
    public static LobbySectorFSM Places => VezObjectManager.Instance.World!.Get<LobbySectorFSM>()!;
    public static LobbyCharacterSpawn Spawner => Places.Get<LobbyCharacterSpawn>()!;
    /// <summary>
    /// The cast fails if the current state is not a lobby state.
    /// </summary>
    public static ELobbySectorType Place => ((FsmLobbyBase)Places.CurrentState!).SectorType;
    public static LobbySectorInfo Sector => Places.GetCurrentSectorInfo()!;
    public static LobbyPlayerLifeObject Hero => VezPlayerManager.Instance.GetHeroScript<LobbyPlayerLifeObject>()!;

    /// <summary>The models that are seen, by name.</summary>
    public static string Cast => string.Join(" ", Seen.Select(one => one.Name.Replace("(Clone)", "")).Order());

    public static List<LobbyPlayerLifeObject> Seen =>
        VezPlayerManager.Instance.GameObject.GetAllBelow<LobbyPlayerLifeObject>();

    public static CharacterViewContext View(long index, bool isPlayer = true) =>
        new((Engine.UI.RectTransform)VezUIManager.Instance.GetDynamicPanel()!, index, eViewType.Info, isPlayer);

    public void Play(float seconds = 0.1f) => Game.World.Play(seconds);

    /// <summary>
    /// Plays a moment after the request, so that the change of place can take effect before the
    /// caller looks.
    /// </summary>
    public void GoTo(ELobbySectorType place, object? param = null)
    {
        Events.ChangeLobbySector(place, param);
        Play();
    }

    public void Dispose() => Game.Dispose();
}
