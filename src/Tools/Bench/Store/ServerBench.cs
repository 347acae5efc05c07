using System.Text;
using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Model;
using Rules.Tables;
using Server;
using Server.Accounts;
using Server.Login;
using Server.Storage;
using Server.Web;

namespace Tools.Bench.Store;

/// <summary>Requests that change an account, from the envelope that has arrived to the one that leaves.</summary>
sealed class ServerBench : IBench
{
    public string Name => "server";

    public IEnumerable<Row> Rows
    {
        get
        {
            Content.Open(CompiledContent.Find() ?? throw new UsageException("there is no content yet; \"./tool content\" makes it"));
            VezTemplateManager.ReadAll();
            using var few = new Crowd(100);
            using var bare = new Database(Path.Combine(few.Folder, "bare.sqlite"));
            bare.Run("CREATE TABLE records (idx INTEGER PRIMARY KEY, record BLOB)");
            var bytes = few.Bytes;
            // Only a part of a request is its commit: it is also encrypted and read, by the player too, and finds out
            // what of the account has changed.
            yield return new Ratio($"a request that changes an account of {bytes.Length / 1000} KB", 3, few.Ask,
                "a bare synced commit", Commit) { IsRate = true };
            using var many = new Crowd(10_000);
            yield return new Ratio("the same with 10,000 accounts in the store", 1.25, many.Ask,
                "with 100", few.Ask) { IsRate = true };

            void Commit()
            {
                bytes[0]++;
                bare.Run("INSERT OR REPLACE INTO records VALUES (1, $1)", bytes);
            }
        }
    }

    /// <summary>A server with so many accounts, of which a hundred play in turns.</summary>
    sealed class Crowd : IDisposable
    {
        const int Playing = 100, GrownUp = 10_000;

        readonly GameServer server;
        readonly WebDesk desk;
        readonly List<User> players = [];
        int sequence;

        public Crowd(int accounts)
        {
            server = new(Folder) { TakesCheats = true };
            desk = new(server, [typeof(Server.Cheats.Commands)]);
            server.Store.Run(() =>
            {
                for (var i = 0; i < accounts; i++)
                {
                    var account = server.Accounts.Create((int)PlatformCode.GUEST);
                    Heroes.Add(new(server, account, hasSession: false), CharacterConstant.SINA, $"Hero{i}");
                    account.User.SessionId = SessionKeys.NewSession();
                    if (i % (accounts / Playing) != 0)
                        continue;
                    FillBag(account.Hero!);
                    var (key, iv) = server.Keys.Of(account.User.SessionId);
                    players.Add(new()
                    {
                        UserIdx = account.Index,
                        SessionId = account.User.SessionId,
                        SessionKey = key,
                        SessionIv = iv,
                    });
                }
            });
        }

        /// <summary>Up to what a hero of level 75 has.</summary>
        static void FillBag(Hero hero)
        {
            for (var i = 1; hero.CalculateSize() < GrownUp; i++)
            {
                var piece = NewHero.PlainItem(VezTemplateManager.ItemEquip.Collection.Values.First(), i);
                for (var option = 1; option <= 4; option++)
                    piece.Options.Add(new OvrinCommon.ItemOption { OptionId = option, Value = option / 100f });
                hero.ItemInventory[i] = piece;
            }
        }

        public string Folder { get; } = Directory.CreateTempSubdirectory("bench-").FullName;

        public byte[] Bytes => server.Accounts.Find(players[0].UserIdx)!.Record.ToByteArray();

        public void Ask()
        {
            var player = players[++sequence % Playing];
            var request = CEncrypter.Serialize(new()
            {
                MsgId = MsgID.MsgCheatGame,
                SessionId = player.SessionId,
                UserIdx = player.UserIdx,
                SequenceCount = sequence,
                Data = new CheatGameRequest { CheatMsg = "addgold", CheatValue = 1 }.ToByteString(),
            }, player.SessionKey, player.SessionIv);
            var answer = desk.Answer(Encoding.UTF8.GetString(request), static () => false);
            var reply = OvrinWebResponse.Parser.ParseFrom(Convert.FromBase64String(answer));
            if (reply.ErrorCode != ErrorCode.Ok)
                throw new InvalidOperationException($"the server answers {reply.ErrorCode}");
        }

        public void Dispose()
        {
            server.Dispose();
            Directory.Delete(Folder, recursive: true);
        }
    }
}
