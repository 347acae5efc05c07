namespace Game.UI.Framework;

/// <summary>What a letter to those who help players is about.</summary>
public enum eServiceType
{
    eNone = 0,
    eGame = 1,
    ePurchase = 2,
    eEvent = 3,
    eEtc = 4,
}
