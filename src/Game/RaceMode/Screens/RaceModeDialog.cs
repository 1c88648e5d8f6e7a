using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows the round as a balloon race between the player and the rivals. It is updated while it is open, and ends with the prize or with the rival who
/// was faster.
/// </summary>
public sealed class RaceModeDialog : BaseDialog<RaceModeDialogParams>
{
    private const double SecondsOnTheGround = 2;

    /// <summary>Space at the bottom of the lanes for the winner's panel and the names below the balloons.</summary>
    private const float RoomForWinner = 190;

    /// <summary>"starting", "active", "player_won" or "lost".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>One state per tier, starting at "0".</summary>
    public StateSwitch StateSwitchTier = null!;

    public TextLabel TimerLabel = null!;
    public TextLabel BodyLabel = null!;
    public List<TextLabel> RewardAmtLabel = [];
    public TextLabel GoalAmtLabel = null!;
    public RaceModePlayerBalloon PlayerRaceBalloon = null!;
    public RaceModePlayerBalloon PlayerWonBalloon = null!;

    /// <summary>The balloons of the rivals.</summary>
    public List<RaceModePlayerBalloon> BotBalloons = [];

    /// <summary>The rival who won the round.</summary>
    public PlayerProfileWidget Winner = null!;

    public Button ClaimButton = null!;

    private readonly Pulse _looks = new(0.5);
    private RaceModeState.RoundState _round;
    private bool _isStarting;

    private static RaceModeState Race => RaceModeManager.GetState();

    /// <summary>Completes with true if the player has claimed the prize and continues with the next round.</summary>
    /// <param name="starting">Whether the round has just started.</param>
    public static Task<bool> Display(bool starting) => new RaceModeDialogParams { Starting = starting }.Open();

    /// <summary>Formats the prize of a round, such as "x5".</summary>
    public static string Format(IEnumerable<Grant> rewards) => "x" + StringUtils.FormatNumber(rewards.FirstOrDefault()?.GrantAmount ?? 0);

    /// <summary>Shows the rival who won a round. Hides the widget if none did.</summary>
    public static void ShowWinner(PlayerProfileWidget widget, RaceModeState race)
    {
        bool hasWinner = race.GetRoundState() == RaceModeState.RoundState.OverLost && race.WinningBotId > 0;
        widget.SceneObject.SetActive(hasWinner);
        if (hasWinner)
        {
            widget.Setup(race.WinningBotId);
        }
    }

    /// <summary>If a prize is pending, the back key claims it before closing the dialog.</summary>
    public override void OnEscapePressed()
    {
        if (_round == RaceModeState.RoundState.OverWon)
        {
            ClaimButton.SimulateClick();
        }
        else
        {
            Close();
        }
    }

    protected override void Show()
    {
        if (Parameters.Starting)
        {
            TakeOff().WrapErrors();
        }
        else
        {
            Render();
        }
    }

    /// <summary>The rivals keep scoring while the dialog is open, and can win the round.</summary>
    protected override void Update()
    {
        if (_round != RaceModeState.RoundState.Active || _isStarting || IsClosed || !_looks.Beats())
        {
            return;
        }

        if (Race.GetRoundState() == RaceModeState.RoundState.Active)
        {
            ShowBalloons();
        }
        else
        {
            Render();
        }
    }

    private async Task TakeOff()
    {
        _isStarting = true;
        Render();
        ServiceLocator.Sound.PlayClip("GiftWoosh");
        await Wait(SecondsOnTheGround);
        _isStarting = false;
        Render();
    }

    private void Render()
    {
        var state = Race;
        var tier = state.GetTier();
        _round = state.GetRoundState();
        StateSwitch.State = _round switch
        {
            _ when _isStarting => "starting",
            RaceModeState.RoundState.Active => "active",
            RaceModeState.RoundState.OverWon => "player_won",
            _ => "lost",
        };
        StateSwitchTier.State = StringUtils.FormatNumber(state.TierIndex);
        RewardAmtLabel.ForEach(label => label.Text = Format(tier.Rewards));
        GoalAmtLabel.Text = StringUtils.FormatNumber(tier.Goal);
        BodyLabel.Text = Loc.alize("race_mode_dialog_body", "amt", StringUtils.FormatNumber(tier.Goal));
        if (_round == RaceModeState.RoundState.Active)
        {
            Countdown.Begin(TimerLabel, state.EndsAt.ToDateTime());
        }

        ShowWinner(Winner, state);
        PlayerWonBalloon.Setup(GameState.Player.Id, setPosition: false);
        ShowBalloons();
    }

    private void ShowBalloons()
    {
        float room = Winner.SceneObject.ActiveSelf ? RoomForWinner : 0;
        PlayerRaceBalloon.RoomBelow = room;
        BotBalloons.ForEach(balloon => balloon.RoomBelow = room);
        PlayerRaceBalloon.Setup(GameState.Player.Id, setPosition: true);
        for (int i = 0; i < BotBalloons.Count; i++)
        {
            BotBalloons[i].Setup(Race.BotIds.ElementAtOrDefault(i), setPosition: true);
        }
    }

    private async Task OnClaimClicked()
    {
        var given = (await RaceModeClaimRewardsCommand.Create().Enqueue()).Given;
        Parameters.Result = true;
        if (given.Count > 0)
        {
            await IAPCelebrationDialog.Display(given, isSystemDialog: false);
        }

        Close();
    }

    private Task OnPlayClicked()
    {
        Close();
        return ServiceLocator.Zomper.BeginPlayAnyMatch("balloon_race_dialog");
    }

    private async Task OnAgainClicked()
    {
        if (await ServiceLocator.RaceMode.StartNewRace())
        {
            await TakeOff();
        }
        else
        {
            Close();
        }
    }

    private Task OnRewardClicked() => RaceModeRewardDialog.Display();
}
