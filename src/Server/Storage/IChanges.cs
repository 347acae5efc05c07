namespace Server.Storage;

/// <summary>
/// A part of the store that hands out objects during a transaction, and finds out at its end what became of them.
/// </summary>
interface IChanges
{
    /// <summary>Whether anything has to be written. Asked once, before <see cref="Write"/>.</summary>
    bool Collect();

    void Write();

    /// <param name="isKept">False if the transaction has failed: all is as it was before it.</param>
    void End(bool isKept);
}
