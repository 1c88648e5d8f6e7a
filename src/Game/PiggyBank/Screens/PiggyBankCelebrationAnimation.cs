using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The piggy bank at the end of a match. It collects the gems of the match, and shakes when it is full.</summary>
public sealed class PiggyBankCelebrationAnimation : Component
{
    private const string Fill = "PiggyBankFill";
    private const string Full = "PiggyBankFull";

    public TextLabel AmountLabel = null!;
    public ClipPlayer PigAnimator = null!;
    public PiggyBankStateSwitch Pig = null!;
    public ProgressBar ProgressBar = null!;

    /// <summary>The slot to which the gem flies.</summary>
    public RectTransform Slot = null!;

    private TaskCompletionSource<bool>? _finished;

    private MatchEnd _match = null!;

    /// <summary>Shows the bank as it was before the match.</summary>
    public void Prepare(MatchEnd match)
    {
        _match = match;
        ProgressBar.Setup(Math.Clamp(match.PiggyBankAmount - match.PiggyBankGems, 0, match.PiggyBankCapacity), match.PiggyBankCapacity);
    }

    /// <summary>Completes when the bank has collected the gems of the match.</summary>
    public async Task<bool> Play()
    {
        _finished = new();
        bool hasRoom = _match.PiggyBankAmount - _match.PiggyBankGems < _match.PiggyBankCapacity;
        AmountLabel.Text = hasRoom ? "+" + StringUtils.FormatNumber(_match.PiggyBankGems) : Loc.alize("piggy_bank_is_full");
        Stats.Count(StatsAction.piggy_filling, (StatsProp.full, hasRoom));
        if (hasRoom && UIUtils.FindPicture(ET.Get(KnownETs.Gems)?.Components?.Asset?.Icon?.Path ?? "") is { } gem)
        {
            ServiceLocator.Sound.PlayClip("PopupOpenWhoosh");
            await PictureFlight.Send(SceneObject, gem, Vector3.Zero, Slot.Position, staysInLayer: true).Ended;
        }

        if (this.Exists() && IsActiveAndEnabled)
        {
            PigAnimator.Play(hasRoom ? Fill : Full);
            ServiceLocator.Sound.PlayClip(hasRoom ? Fill : Full);
            ProgressBar.AnimateProgressBar(Math.Min(_match.PiggyBankAmount, _match.PiggyBankCapacity), 0.5f, 0).WrapErrors();
            return await _finished.Task;
        }

        return true;
    }

    /// <summary>Called by the animation clips when they end.</summary>
    public void OnAnimationFinished() => _finished?.TrySetResult(true);

    /// <summary>Ends the animation if the player leaves the panel.</summary>
    protected override void OnDisable() => _finished?.End(App.Scene, true);
}
