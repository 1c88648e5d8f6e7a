using System.Collections;

namespace Studio.Game;

/// <summary>
/// Shows the piggy bank at the end of a match, in parallel with everything else. If the match has filled it enough to be opened, offers to open it.
/// </summary>
internal sealed class PiggyBankEndPart : MatchEndPart
{
    private PiggyBankCelebrationAnimation? _pig;

    public override bool IsDue => _pig is not null && PiggyBankPurchaseDialog.ShouldShow();

    public override void Prepare()
    {
        if (Summary.Brought.PiggyBankCapacity > 0)
        {
            _pig = End.Place<PiggyBankCelebrationAnimation>("UI/PiggyBank/MatchPig");
            _pig.Prepare(Summary.Brought);
        }
    }

    /// <summary>The gems fly at the same time as the other rewards.</summary>
    public override void HandOver()
    {
        if (_pig is not null)
        {
            End.Beside(_pig.Play());
        }
    }

    public override IEnumerator Show()
    {
        yield return VisitPiggyBank();
    }

    private static async Task VisitPiggyBank()
    {
        if (await PiggyBankPurchaseDialog.Display())
        {
            await PiggyBankDialog.Display("match_end");
        }
    }
}
