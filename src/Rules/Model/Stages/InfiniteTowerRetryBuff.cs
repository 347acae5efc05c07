namespace Rules.Model;

/// <summary>What falls in a tower make stronger, in this order.</summary>
public enum InfiniteTowerRetryBuff { Atk, Def, Hp }
