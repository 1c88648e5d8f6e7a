/*
 * Lets the player mark dice on the tray and roll just those again. OnPowerUpActivated checks that
 * the use can be paid for, and Choose switches the table to the selection and waits on a promise,
 * which the confirm and cancel buttons or GiveUp complete. Only after a confirmation does ReRoll
 * send the payment and the reroll together and throw the picked dice. While the choice is open, a
 * die's highlight means "picked", so the earlier highlights are saved and put back after a
 * cancellation.
 */
namespace Studio.Game;

/// <summary>Lets the player reroll some of the dice, for an owned power-up or for gems.</summary>
internal sealed class ReRollPowerUp(MatchVisit visit) : TablePart(visit)
{
    private const string PowerUpSource = "match_power_up";
    private const float PaleAlpha = 0.35f;

    /// <summary>
    /// True confirms and false cancels; the first answer wins. It is null until the first choice,
    /// when an answer has no effect.
    /// </summary>
    private TaskCompletionSource<bool>? _reRollPromise;

    public void OnPowerUpActivated(int resourceEtid)
    {
        if (Visit.IsBusy || !Visit.Tutorial.IsWaitingFor("reroll-activate"))
        {
            return;
        }

        // In the tutorial, the power-up is always available, otherwise the tutorial could never be completed.
        if (GetPayment(resourceEtid) is null && !Visit.Tutorial.IsReRoll)
        {
            Table.OpenShop();
            return;
        }

        if (resourceEtid == KnownETs.ResourceReRollPowerUp)
        {
            HandleReRollPowerUp().WrapErrors();
        }

        Stats.Count(StatsAction.powerup_used, (StatsProp.entity_template_name, ET.GetName(resourceEtid)));
    }

    public void Pick(GameDice die)
    {
        die.SetHighlighted(!die.IsHighlighted, reroll: true);
        UpdateConfirmButton();
    }

    public void OnConfirmClicked()
    {
        if (Table.ShownTrayDice.Any(die => die.IsHighlighted) && Visit.Tutorial.IsWaitingFor("reroll-confirm"))
        {
            _reRollPromise?.TrySetResult(true);
        }
    }

    public void OnCancelClicked()
    {
        // The tutorial's reroll can't be cancelled with the button, but GiveUp still ends it, for
        // example when the match is over.
        if (!Visit.Tutorial.IsReRoll)
        {
            GiveUp();
        }
    }

    /// <summary>Cancels the selection without a reroll.</summary>
    public void GiveUp() => _reRollPromise?.TrySetResult(false);

    private static int Owned(int resourceEtid) => GameState.Player.GetResourceValue(resourceEtid, GameTime.Now, includeExpiring: true);

    /// <summary>Returns the command that pays for one use. Owned power-ups are used before gems. Returns null if the player has neither.</summary>
    private static PlayerCommand? GetPayment(int resourceEtid)
    {
        var player = GameState.Player;
        var now = GameTime.Now;
        if (Owned(resourceEtid) > 0)
        {
            return GrantResourceCommand.Create(resourceEtid, -1, PowerUpSource, null);
        }

        int price = player.GetPremiumPrice(resourceEtid, 1, now);
        // Having exactly the price is enough: with 20 gems and a price of 20, the command grants
        // -20.
        return player.GetResourceValue(KnownETs.Gems, now, includeExpiring: true) < price
            ? null
            : GrantResourceCommand.Create(KnownETs.Gems, -price, PowerUpSource, null);
    }

    private async Task HandleReRollPowerUp()
    {
        bool isConfirmed;
        // The block ends before the new dice are judged, so a bust or the next selection is
        // handled as after a normal roll.
        using (Visit.Begin(TableWork.ChoosingReRoll))
        {
            isConfirmed = await Choose();
        }

        if (isConfirmed)
        {
            Visit.Rolling.HandleAfterRoll();
        }
        else
        {
            Table.UpdateButtons();
            Table.CheckForBonusRoll();
            Table.UpdateHighlightScoringDice();
        }
    }

    private async Task<bool> Choose()
    {
        Table.CancelHighlightScoringDice();
        Table.CancelMessageAnimation();
        Table.HideSuperScore();
        Table.ReRollPowerUpButton.SceneObject.SetActive(false);
        Visit.Videos.Hide();
        Table.ReRollStateSwitch.SetState("active");
        Table.ButtonStateSwitch.SetState("reroll");
        var dice = Table.ShownTrayDice.ToList();
        // Must be saved before the loop below clears the highlights.
        var highlighted = dice.Where(die => die.IsHighlighted).ToList();
        foreach (var die in dice)
        {
            die.SetHighlighted(false, reroll: false);
            die.RenderSelected(false);
        }

        UpdateConfirmButton();
        Visit.Tutorial.TryProgress("reroll-activate");
        bool wasOwned = Owned(KnownETs.ResourceReRollPowerUp) > 0;
        // Each choice needs a new promise, since a completed one would answer at once. No wait
        // comes before this, so it exists before the player can tap a button.
        _reRollPromise = new TaskCompletionSource<bool>();

        // A temporary power-up may have expired meanwhile. In that case, cancel instead of charging gems that the player hasn't agreed to.
        bool isConfirmed = await Visit.WhileHere(_reRollPromise.Task) && (Visit.Tutorial.IsReRoll || wasOwned == Owned(KnownETs.ResourceReRollPowerUp) > 0);
        Table.ReRollStateSwitch.SetState("");
        if (isConfirmed)
        {
            await ReRoll(dice);
            return true;
        }

        foreach (var die in dice)
        {
            die.SetHighlighted(highlighted.Contains(die), reroll: false);
            die.RenderSelected(die.IsSelected);
        }

        return false;
    }

    private async Task ReRoll(List<GameDice> dice)
    {
        // Nested in ChoosingReRoll: the visit changes to Rolling and returns to ChoosingReRoll on
        // disposal, so it stays busy throughout.
        using var rolling = Visit.Begin(TableWork.Rolling);
        bool isTutorial = Visit.Tutorial.IsReRoll;
        // Stores places on the tray, not dice, because the tray is set up again after the command.
        // If the first and fourth dice are picked, the list is 0 and 3.
        var picked = Enumerable.Range(0, dice.Count).Where(i => dice[i].IsHighlighted).ToList();
        Visit.Tutorial.TryProgress("reroll-confirm");
        // The payment is determined again at this moment. It can be empty in the tutorial, where
        // the reroll goes ahead even if the player has neither a power-up nor enough gems.
        PlayerCommand[] payment = GetPayment(KnownETs.ResourceReRollPowerUp) is { } price ? [price] : [];
        await Visit.WhileHere(PlayerCommand.EnqueueTogether([.. payment, MatchPlayerTurnReRollPowerUpCommand.Create(Visit.MatchId, picked, isTutorial)]));
        Table.SetupActiveBoard();
        Table.SetupTrayDice();
        Table.MatchScoreboard.UpdateTurnScore(Turn.GetActiveTurnScore(null));
        // Read again after SetupTrayDice, so the stored places lead to the dice now shown, and
        // only the picked ones fly.
        var shown = Table.ShownTrayDice.ToList();
        await Visit.Rolling.Fly(picked.Select(place => shown[place]));
    }

    private void UpdateConfirmButton()
    {
        // Without a picked die the button is pale and disabled, matching the check in
        // OnConfirmClicked.
        bool isPicked = Table.ShownTrayDice.Any(die => die.IsHighlighted);
        Table.ReRollConfirmButton.IsInteractable = isPicked;
        Table.ReRollConfirmButton.Alpha = isPicked ? 1 : PaleAlpha;
    }
}
