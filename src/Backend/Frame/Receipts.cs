namespace Studio.Backend;

/// <summary>
/// Ensures that earned points are counted only once for each receipt: games repeat requests without a response, even after a restart. These are parts
/// of the SQL statement that updates the row with the points. The row contains its last receipts, and "$receipt" is the new one.
/// </summary>
internal static class Receipts
{
    public const int MaxLength = 36;

    /// <summary>True if the row doesn't contain the receipt yet.</summary>
    public const string IsNew = "($receipt = '' OR instr(receipts, $receipt) = 0)";

    /// <summary>Adds the receipt and keeps the last ten.</summary>
    public const string Keep = "receipts = substr($receipt || ' ' || receipts, 1, 370)";
}
