using System.Net;
using System.Net.Sockets;
using System.Reflection;
using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Net.Link;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Fight;

namespace Game.Tests.Heroes;

/// <summary>A hero in a live match, and the replica that another player sees of it.</summary>
public sealed class LiveFallTests : IDisposable
{
    sealed class LiveScene : BaseScene
    {
        public override SceneType GetSceneType() => SceneType.WorldBossScene;
    }

    readonly Yard yard = new();
    readonly TcpListener server = new(IPAddress.Loopback, 0);

    public void Dispose()
    {
        Session.PVPGame.TcpClose();
        server.Dispose();
        yard.Dispose();
    }

    [Theory]
    [InlineData(eInputType.eDamageKnockDown, 1.2f)]
    [InlineData(eInputType.eDamageKnockDownRot, 1.2f)]
    [InlineData(eInputType.eDamageUp, 1f)]
    public void Who_is_thrown_falls_as_fast_on_every_screen(eInputType blow, float speed)
    {
        _ = VezNetworkManger.Instance;
        var hero = yard.Hero();
        var unit = (uint)VezDataManager.Hero.hero_id;
        var replica = Yard.Actors.CreatePlayer(900, unit, default, default, ActorTag.PcBot, 901, bNetPlayer: true)
            .Actor<NetPlayerFsmLifeObject>()!;
        replica.LoadAnimationClips();
        typeof(VezSceneManager).GetField("m_cCurrentScene", BindingFlags.Instance | BindingFlags.NonPublic)!
            .SetValue(VezSceneManager.Instance, new GameObject("Scene").Add<LiveScene>());
        yard.Play(1);
        server.Start();
        Session.PVPGame.TCPConnect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        using var peer = server.AcceptSocket();
        Assert.True(SpinWait.SpinUntil(() => Session.PVPGame.TCPConnected, 5000));

        hero.SetFsmInputMsg(blow, null);
        Session.PVPGame.TcpClose();
        var told = PacketStream.Read(peer, default)
            .ToBlockingEnumerable()
            .Where(packet => packet.Id == MsgID.MsgTcppvpstatus)
            .Select(packet => Wire.Parse<TCPPVPStatus>(packet.Body)).ToList();
        told.ForEach(status => replica.SyncStatus(status.EFsmStatus, status.Motion, status.ExitStatus));
        yard.Play(0.4f);

        Assert.Equal((hero.GetAniName(eAniName.eDMG_UP), speed), (replica.CurClip!.Name, replica.CurClip.Speed));
    }
}
