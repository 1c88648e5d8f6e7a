using System.Collections;

namespace Studio.Game;

// The piggy bank swallows its gems beside all else, and nobody waits for it.
public sealed partial class MatchEndSequence
{
    /// <summary>Stands on the panel when the match has brought something for it.</summary>
    public PiggyBankCelebrationAnimation PiggyBank = null!;

    /// <summary>The match that makes the bank ready leads to it.</summary>
    internal IEnumerator FillPiggyBank()
    {
        var filled = PiggyBank.Play();
        filled.WrapErrors();
        if (PiggyBankPurchaseDialog.ShouldShow())
        {
            yield return filled;
            yield return VisitPiggyBank();
        }
    }

    private static async Task VisitPiggyBank()
    {
        if (await PiggyBankPurchaseDialog.Display())
        {
            await PiggyBankDialog.Display("match_end");
        }
    }
}
