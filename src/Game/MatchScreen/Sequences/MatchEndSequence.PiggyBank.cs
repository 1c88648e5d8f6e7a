using System.Collections;

namespace Studio.Game;

// The piggy bank swallows its gems beside all else, and nobody waits for it.
public sealed partial class MatchEndSequence
{
    /// <summary>Stands on the panel when the match has brought something for it.</summary>
    public PiggyBankCelebrationAnimation PiggyBank = null!;

    private Task<bool>? _filledPiggyBank;

    private void PreparePiggyBank()
    {
        _filledPiggyBank = null;
        PiggyBank.Prepare(Summary.PiggyBankGems);
    }

    /// <summary>Its gems fly together with the other rewards.</summary>
    private void BeginFillingPiggyBank()
    {
        if (Summary.PiggyBankGems > 0 && _filledPiggyBank is null)
        {
            _filledPiggyBank = PiggyBank.Play();
            _filledPiggyBank.WrapErrors();
        }
    }

    /// <summary>The match that makes the bank ready leads to it.</summary>
    internal IEnumerator FillPiggyBank()
    {
        BeginFillingPiggyBank();
        if (PiggyBankPurchaseDialog.ShouldShow())
        {
            yield return _filledPiggyBank!;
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
