/*
 * Lets the player roll some of the dice again for an owned power-up or for coins.
 * OnPowerUpActivated checks that it can be paid and starts HandleReRollPowerUp, which turns the
 * tray into a choice of dice and waits on _reRollPromise. The confirm and cancel buttons answer
 * that promise; a yes leads to ReRoll, which pays and rolls. Nothing is paid before the
 * confirmation.
 */
using Studio.Engine;

namespace Studio.Game;

// What helps during a turn: some of the dice are rolled again.
public sealed partial class GameScreenView
{
    private const string PowerUpSource = "match_power_up";
    private const float PaleAlpha = 0.35f;

    public PowerUpButton ReRollPowerUpButton = null!;

    /// <summary>What is said while dice are chosen.</summary>
    public StateSwitch ReRollStateSwitch = null!;

    public CanvasGroup ReRollConfirmButton = null!;

    /// <summary>
    /// Exists only while the choice is open. WatchForEnd may answer it as well as the buttons,
    /// hence TrySetResult, which ignores a second answer.
    /// </summary>
    private TaskCompletionSource<bool>? _reRollPromise;
    private bool _isReRolling;

    private void SetupPowerUpButtons() => ReRollPowerUpButton.Setup(KnownETs.ResourceReRollPowerUp, OnPowerUpActivated);

    private void SetPowerUpButtonsVisibility(bool areVisible) =>
        ReRollPowerUpButton.SceneObject.SetActive(areVisible && Feature.IsUnlocked(KnownETs.FeatureReRollPowerUp));

    private void OnPowerUpActivated(int resourceEtid)
    {
        if (IsBusy || !IsTutorialWaitingFor("reroll-activate"))
        {
            return;
        }

        // Whoever is just being taught gets it in any case, or the tutorial would have no end.
        if (GetPayment(resourceEtid) is null && !IsReRollTutorialActive)
        {
            OpenShop();
            return;
        }

        if (resourceEtid == KnownETs.ResourceReRollPowerUp)
        {
            HandleReRollPowerUp().WrapErrors();
        }

        // Reached as soon as the choice of dice is open, so a cancelled one is counted too.
        Stats.Count(StatsAction.powerup_used, (StatsProp.entity_template_name, ET.GetName(resourceEtid)));
    }

    /// <summary>Pays for one use: an owned one goes before gems. Gives null when the player has neither.</summary>
    private static PlayerCommand? GetPayment(int resourceEtid)
    {
        var player = GameState.Player;
        var now = GameTime.Now;
        // One owned piece is enough, and the grant of -1 takes it away.
        if (player.GetResourceValue(resourceEtid, now, includeExpiring: true) > 0)
        {
            return GrantResourceCommand.Create(resourceEtid, -1, PowerUpSource, null);
        }

        // With a price of 30, a player with 20 coins gets null and one with 30 gets a grant of
        // -30.
        int price = player.GetPremiumPrice(resourceEtid, 1, now);
        return player.GetResourceValue(KnownETs.Coins, now, includeExpiring: true) < price
            ? null
            : GrantResourceCommand.Create(KnownETs.Coins, -price, PowerUpSource, null);
    }

    private async Task HandleReRollPowerUp()
    {
        var handler = _matchHandler;
        _isReRolling = true;
        CancelHighlightScoringDice();
        CancelMessageAnimation();
        HideSuperScore();
        ReRollPowerUpButton.SceneObject.SetActive(false);
        ReRollStateSwitch.SetState("active");
        ButtonStateSwitch.SetState("reroll");
        var dice = ShownTrayDice.ToList();
        // Highlights mark the picked dice during the choice, so the earlier ones are remembered
        // here for a cancel.
        var highlighted = dice.Where(die => die.IsHighlighted).ToList();
        foreach (var die in dice)
        {
            die.SetHighlighted(false, reroll: false);
            // Changes only the look: IsSelected keeps its value, from which a cancel draws the
            // selection again.
            die.RenderSelected(false);
        }

        UpdateReRollConfirmButton();
        TryProgressTutorial("reroll-activate");
        _reRollPromise = new TaskCompletionSource<bool>();
        bool isConfirmed = await _reRollPromise.Task;
        _reRollPromise = null;
        // After leaving, the dice and buttons belong to no match or another one, so nothing more
        // is touched.
        if (_matchHandler != handler)
        {
            return;
        }

        ReRollStateSwitch.SetState("");
        if (isConfirmed)
        {
            await ReRoll(dice);
        }
        else
        {
            foreach (var die in dice)
            {
                die.SetHighlighted(highlighted.Contains(die), reroll: false);
                die.RenderSelected(die.IsSelected);
            }
        }

        if (_matchHandler != handler)
        {
            return;
        }

        // Lowered before the buttons and highlights are brought up to date below.
        _isRolling = _isReRolling = false;
        if (isConfirmed)
        {
            // New dice need the full check that follows a roll; after a cancel, refreshing the
            // display is enough.
            HandleAfterRoll();
        }
        else
        {
            UpdateButtons();
            CheckForBonusRoll();
            UpdateHighlightScoringDice();
        }
    }

    private async Task ReRoll(List<GameDice> dice)
    {
        var handler = _matchHandler;
        _isRolling = true;
        // Read before the tutorial moves on, because that step may end it and the command still
        // needs to know.
        bool isTutorial = IsReRollTutorialActive;
        // Places on the tray, counted from 0: if the second and fourth dice are picked, this gives
        // 1 and 3.
        var picked = Enumerable.Range(0, dice.Count).Where(i => dice[i].IsHighlighted).ToList();
        TryProgressTutorial("reroll-confirm");
        // Worked out again at the moment of paying. It is empty when the player can't pay, which
        // the tutorial allows.
        PlayerCommand[] payment = GetPayment(KnownETs.ResourceReRollPowerUp) is { } price ? [price] : [];
        await PlayerCommand.EnqueueTogether([.. payment, MatchPlayerTurnReRollPowerUpCommand.Create(MatchId, picked, isTutorial)]);
        if (_matchHandler == handler)
        {
            SetupActiveBoard();
            SetupTrayDice();
            MatchScoreboard.UpdateTurnScore(Turn.GetActiveTurnScore(null));
            // Each die starts one DiceGap after the one before, by its order among the picked:
            // places 1 and 3 start at 0 and at one gap.
            await Task.WhenAll(picked.Select((place, i) => DoDiceRollAnimation(_trayGameDice[place], i * DiceGap)));
        }
    }

    private void PickForReRoll(GameDice die)
    {
        die.SetHighlighted(!die.IsHighlighted, reroll: true);
        UpdateReRollConfirmButton();
    }

    /// <summary>
    /// With no die picked the button is pale and can't be pressed, as there would be nothing to
    /// roll.
    /// </summary>
    private void UpdateReRollConfirmButton()
    {
        bool isPicked = ShownTrayDice.Any(die => die.IsHighlighted);
        ReRollConfirmButton.IsInteractable = isPicked;
        ReRollConfirmButton.Alpha = isPicked ? 1 : PaleAlpha;
    }

    private void OnReRollConfirmClicked()
    {
        // Checked here again, so an empty choice is never confirmed.
        if (ShownTrayDice.Any(die => die.IsHighlighted) && IsTutorialWaitingFor("reroll-confirm"))
        {
            _reRollPromise?.TrySetResult(true);
        }
    }

    private void OnReRollCancelClicked()
    {
        // The tutorial can't be cancelled, since it has to reach the confirmed roll.
        if (!IsReRollTutorialActive)
        {
            _reRollPromise?.TrySetResult(false);
        }
    }
}
