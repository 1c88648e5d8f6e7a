using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The round: the balloons of the player and the rivals on their way up. It follows the race while it is open, and ends with the prize, or with
/// the one who was faster.
/// </summary>
public sealed class RaceModeDialog : BaseDialog<RaceModeDialogParams>
{
    private const double SecondsOnTheGround = 2;

    /// <summary>What the winner's panel takes of the lanes, with the names that hang below the balloons.</summary>
    private const float RoomForWinner = 190;

    /// <summary>"starting", "active", "player_won" or "lost".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>A state for each round on the way to the last one, counted from "0".</summary>
    public StateSwitch StateSwitchTier = null!;

    public TextLabel TimerLabel = null!;
    public TextLabel BodyLabel = null!;
    public List<TextLabel> RewardAmtLabel = [];
    public TextLabel GoalAmtLabel = null!;
    public RaceModePlayerBalloon PlayerRaceBalloon = null!;
    public RaceModePlayerBalloon PlayerWonBalloon = null!;

    /// <summary>The balloons of the rivals.</summary>
    public List<RaceModePlayerBalloon> BotBalloons = [];

    /// <summary>The rival who has won the round.</summary>
    public PlayerProfileWidget Winner = null!;

    public Button ClaimButton = null!;

    private readonly Pulse _looks = new(0.5);
    private RaceModeState.RoundState _round;
    private bool _isStarting;

    private static RaceModeState Race => RaceModeManager.GetState();

    /// <summary>True when the player has taken the prize, and goes on to the next round.</summary>
    /// <param name="starting">The round has just begun.</param>
    public static Task<bool> Display(bool starting) => new RaceModeDialogParams { Starting = starting }.Open();

    /// <summary>What a round pays, as "x5".</summary>
    public static string Format(IEnumerable<Grant> rewards) => "x" + StringUtils.FormatNumber(rewards.FirstOrDefault()?.GrantAmount ?? 0);

    /// <summary>Tells which rival has won a round. Where no rivals were known, none has.</summary>
    public static void ShowWinner(PlayerProfileWidget widget, RaceModeState race)
    {
        bool hasWinner = race.GetRoundState() == RaceModeState.RoundState.OverLost && race.WinningBotId > 0;
        widget.SceneObject.SetActive(hasWinner);
        if (hasWinner)
        {
            widget.Setup(race.WinningBotId);
        }
    }

    /// <summary>The back key takes a prize that waits, before it closes the dialog.</summary>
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

    /// <summary>The rivals fly on, and may be there before the player.</summary>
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
