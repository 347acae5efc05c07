using Game.Battle;
using Game.Net.Link;
using Game.Tables;

namespace Game.UI.InGame;

// What the screen calls of actors before they are there. Real members go before these.
static class Awaited
{
    extension(VezPlayerManager actors)
    {
        public bool IsTargetsWithTag { set { } }
        public List<MonsterLifeObject> GetMonsterWithType(MonsterType type, bool dead) => [];
        public int GetRebirthCount() => 0;
        public bool IsDyingMainPlayer() => false;
        public void SetRebirthPlayer() { }
        public void PlayEventRaidMonsterOver() { }
        public void SetForceBIdleStatePlayer() { }
        public void SetForceRagePointMax() { }
        public void SetForceRageModeDisable() { }
        public void ResetAllMonsterSight() { }
        public void ReSetSkillSlotCoolTime(ActiveSlotType slot) { }
    }

    extension(VezSpawnManager spawns)
    {
        public ModeType GameModeType => default;
    }

    extension(VezStageManager stage)
    {
        public void SetEndStage(bool isSuccess, float delay) { }
    }

    extension(BaseLifeObject actor)
    {
        public string AniNamePrefix => "Resiak";
    }

    extension(MonsterLifeObject mob)
    {
        public MonsterResInfo? MonsterResInfo => null;
    }

    extension(TCPPVPRequest link)
    {
        public void ReqTCPPVPLogOut() { }
        public void ReqTcpPvPResetBlitzPointRequest() { }
    }
}
