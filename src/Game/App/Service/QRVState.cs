namespace Game.App;

/// <summary>Whether the service is open.</summary>
public enum QRVState
{
    ExceptionGame = -2,
    EnableGame = 0,
    MaintenanceGame = 1,
    UpdataGame = 2,
}
