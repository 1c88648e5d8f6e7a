namespace Studio.Backend;

/// <summary>
/// Counts what a player has earned once for each receipt: a game repeats what it got no answer to, even after it was ended and opened again.
/// These are parts of a statement that changes the row with the points. The row keeps its last receipts, and "$receipt" is the new one.
/// </summary>
internal static class Receipts
{
    public const int MaxLength = 36;

    /// <summary>Whether the row hasn't counted it yet.</summary>
    public const string IsNew = "($receipt = '' OR instr(receipts, $receipt) = 0)";

    /// <summary>Ten are enough.</summary>
    public const string Keep = "receipts = substr($receipt || ' ' || receipts, 1, 370)";
}
