/*
 * Shows the state of the prize game and returns true when the player is to play. Setup reads the
 * run and picks one of four looks: two for a run that is open, two for a rest with a price on the
 * next run. Update counts the rest down and calls Setup again when it ends. The video and ticket
 * buttons both go through PayOnce to PlayAgain, which closes the dialog like the plain play
 * button.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>Greets a run, and sells another one while the game rests. The answer is whether to play.</summary>
public sealed class PickPrizeLandingDialog : BaseDialog<PickPrizeDialogParams>
{
    /// <summary>
    /// Holds the seed of the run last greeted, so a run with another seed counts as unseen; -1
    /// means that no run was greeted yet.
    /// </summary>
    private const string SeenFlag = nameof(PickPrizeLandingDialog) + "_flag";
    private const string Source = "pick_prize_play_again";

    /// <summary>"play_first", "play", "play_again_rv" and "play_again".</summary>
    public StateSwitch Look = null!;

    public ResourceWidget TicketWidget = null!;
    public TextLabel PlayAgainCostLabel = null!;
    public TextLabel TimerLabel = null!;
    public PickPrizeRewardPath RewardPath = null!;

    /// <summary>
    /// Null while no rest runs, which also stops the countdown in Update.
    /// </summary>
    private DateTime? _restEnd;
    private bool _isPaying;

    /// <summary>The player has been greeted in this run.</summary>
    public static bool HasSeen => GameState.Player.GetFlag(SeenFlag, -1) == Game.GetState().Seed;

    public static bool ShouldDisplay => Game.IsUnlocked && !HasSeen;

    private static PickPrizeManager Game => ServiceLocator.PickPrize;

    public static void SetSeen()
    {
        if (!HasSeen)
        {
            SetFlagCommand.Create(SeenFlag, Game.GetState().Seed).Enqueue().WrapErrors();
        }
    }

    public static Task<bool> Display() => new PickPrizeDialogParams(nameof(PickPrizeLandingDialog)).Open();

    protected override void Show()
    {
        Setup();
        // Comes after Setup, which needs the old flag: once the seed is stored, "play_first" can
        // no longer be told from "play".
        SetSeen();
    }

    protected override void Update()
    {
        if (_restEnd is not { } end)
        {
            return;
        }

        if (GameTime.Now >= end)
        {
            Setup();
        }
        else
        {
            TimerLabel.Text = StringUtils.FormatTimeShort(end - GameTime.Now, includeComma: true);
        }
    }

    private void Setup()
    {
        var run = Game.GetState();
        _restEnd = run.Cooldown ? run.CooldownTimestamp.ToDateTime() : null;
        RewardPath.Setup(next: run.Cooldown);
        TicketWidget.SceneObject.SetActive(run.Cooldown);
        if (run.Cooldown)
        {
            TicketWidget.Init(KnownETs.ResourceEventTicket);
            PlayAgainCostLabel.Text = Game.GetPlayAgainCoinCost().ToString(CultureInfo.CurrentCulture);
            // The video is offered only in the rest after the first completed run; other rests
            // cost tickets.
            Look.SafeSetState(run.CompletedCount == 1 ? "play_again_rv" : "play_again");
        }
        else
        {
            Look.SafeSetState(GameState.Player.GetFlag(SeenFlag, -1) == -1 ? "play_first" : "play");
        }
    }

    private void OnPlayClicked()
    {
        Parameters.Result = true;
        Close();
    }

    private Task OnVideoClicked() => PayOnce(async () =>
    {
        if (await SpawnRewardedVideo.Watch(Source, tryUseSkipIts: false))
        {
            // The video was the payment, so no tickets are taken.
            await PlayAgain(0, "rv");
        }
    });

    private Task OnTicketsClicked() => PayOnce(async () =>
    {
        // The cost is read again at the click. A refusal leads to the ticket shop and leaves this
        // dialog open.
        if (!await PlayAgain(Game.GetPlayAgainCoinCost(), "gems"))
        {
            await TicketPurchaseDialog.Display();
        }
    });

    /// <summary>Two fingers on both buttons pay for one run.</summary>
    private async Task PayOnce(Func<Task> pay)
    {
        if (!_isPaying)
        {
            _isPaying = true;
            try
            {
                await pay();
            }
            finally
            {
                // Frees the buttons even when the payment throws or is refused.
                _isPaying = false;
            }
        }
    }

    /// <summary>The rest may have ended meanwhile: the next run is then free.</summary>
    private async Task<bool> PlayAgain(int tickets, string type)
    {
        // Only a run that really started is counted and closes the dialog.
        if (!await Game.PlayAgain(tickets))
        {
            return false;
        }

        Stats.Count(StatsAction.pap_play, (StatsProp.type, type));
        OnPlayClicked();
        return true;
    }
}
