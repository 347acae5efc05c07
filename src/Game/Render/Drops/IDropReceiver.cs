namespace Game.Render;

/// <summary>Whoever wants to know that what a monster has left has arrived.</summary>
public interface IDropReceiver
{
    void DropItemExplosion(uint uiMonsterID);
}
