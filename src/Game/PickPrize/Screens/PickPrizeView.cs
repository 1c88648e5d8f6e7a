/*
 * Plays a run stage by stage, with the manager holding the progress and this view only drawing it.
 * Button actions go through Alone, which admits one at a time and then renders the manager's state
 * again. Pick gets the outcomes, flies past them, and either puts the prize into the pot or lets
 * HandleLoss ask the player. A finished run, or a false answer from the exit or lose dialog, leads
 * to EndRun, which closes the screen. OnShowing draws the stage before OnShown resumes an
 * undecided loss.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The ship in which a run is played. Each pick pulls the lever and flies to the next stage. The possible prizes pass by the window, and the player's
/// own goes into the pot.
/// </summary>
public sealed partial class PickPrizeView : ScreenView
{
    private const float IntroFadeSeconds = 0.3f;
    private const float ScrollSeconds = 0.5f;

    public ResourceWidget GemWidget = null!;
    public RecyclingList Stages = null!;
    public PickPrizeStageItem StageTemplate = null!;

    /// <summary>"default" and "jackpot".</summary>
    public StateSwitch JackpotLook = null!;

    public SceneObject NextJackpot = null!;
    public TextLabel NextJackpotLabel = null!;

    /// <summary>Warns of a stage at which the pot can be lost.</summary>
    public SceneObject Danger = null!;

    public PickPrizeButtonItem ButtonTemplate = null!;
    public PickPrizePot Pot = null!;
    public SceneObject CollectButton = null!;
    public SceneObject BackButton = null!;

    /// <summary>Explains what to do before the first pick.</summary>
    public CanvasGroup Intro = null!;

    private readonly List<PickPrizeButtonItem> _buttons = [];
    /// <summary>
    /// True while Alone runs an action. OnShowing clears it, so each visit starts with input
    /// enabled.
    /// </summary>
    private bool _isBusy;

    private static PickPrizeManager Game => ServiceLocator.PickPrize;

    private static IList<PickPrizeStage> AllStages => Game.Component.Stages;

    /// <summary>The stage to show. During the cooldown it is the first one of the next run.</summary>
    private static int Current => Game.GetState() is { Cooldown: false } run ? Math.Min(run.Stage, AllStages.Count - 1) : 0;

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        _isBusy = false;
        SuppressBanner();
        GemWidget.Init(KnownETs.Gems);
        Intro.SceneObject.SetActive(Current == 0);
        Intro.Alpha = 1;
        Render();
        ScrollTo(Current, seconds: 0);
        PickPrizeLandingDialog.SetSeen();
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        PickPrizeNewFeatureDialog.SetSeen();
        if (Game.GetState().Lost)
        {
            // The app was closed before the player had decided.
            Alone(HandleLoss).WrapErrors();
        }
        else if (PickPrizeTutorialDialog.ShouldDisplay)
        {
            PickPrizeTutorialDialog.Display().WrapErrors();
        }
    }

    /// <summary>The back key leaves the game, except before a jackpot, so that nobody leaves it by mistake.</summary>
    public override bool OnEscapePressed()
    {
        // At stage 0 the screen closes without a question. From later stages the exit dialog comes
        // first, because leaving there ends the run.
        if (!_isBusy && !AllStages[Current].Jackpot)
        {
            (Current == 0 ? OnExitClicked() : OnCollectClicked()).WrapErrors();
        }

        return true;
    }

    private Task OnCollectClicked() => Alone(async () =>
    {
        // True means that the player stays, and Alone then just renders the stage again. Only
        // false ends the run.
        if (!await WhileHere(PickPrizeExitDialog.Display(Pot.Prizes)))
        {
            await EndRun();
        }
    });

    private Task OnExitClicked() => Alone(Leave);

    private Task OnHelpClicked() => Alone(PickPrizeTutorialDialog.Display);

    private Task OnPotClicked() => Pot.Prizes.Count == 0 ? Task.CompletedTask : Alone(() => PickPrizeRewardsDialog.Display(Pot.Prizes));

    private async Task EndRun()
    {
        // The manager ends the run before the screen closes. If this throws, Leave is not reached
        // and the screen stays usable.
        await WhileHere(Game.EndRun());
        await Leave();
    }

    private Task Leave() => BackAsync(immediate: false, TransitionType.Swipe);

    /// <summary>Runs one action at a time. If it fails, the player can continue.</summary>
    private async Task Alone(Func<Task> action)
    {
        // A call that comes during another action, or while the screen is not shown, is dropped
        // and not queued.
        if (_isBusy || State != ScreenState.Shown)
        {
            return;
        }

        _isBusy = true;
        try
        {
            await action();
        }
        finally
        {
            _isBusy = false;
            // The action may have closed or destroyed the screen, so it is drawn again only if it
            // is still there. This also runs after an exception, which still reaches the caller.
            if (!IsDestroyed && State == ScreenState.Shown)
            {
                Render();
                ScrollTo(Current, ScrollSeconds);
            }
        }
    }

    private void Render()
    {
        int current = Current;
        var run = Game.GetState();
        var stage = AllStages[current];
        // Index of the first jackpot at or after the current stage. With current 3 and a jackpot
        // at 5, two stages are counted, 2 + 3 = 5, and the label shows 6. Without a jackpot ahead
        // it equals the stage count, which hides the hint below.
        int jackpot = AllStages.Skip(current).TakeWhile(next => !next.Jackpot).Count() + current;
        JackpotLook.SafeSetState(stage.Jackpot ? "jackpot" : "default");
        NextJackpotLabel.Text = Loc.alize("pick_prize_next_jackpot", "num", StringUtils.FormatNumber(jackpot + 1));
        NextJackpot.SetActive(jackpot < AllStages.Count && !stage.Jackpot);
        // The warning is left out at the stage where the pot was last lost.
        Danger.SetActive(stage.MaxLoseChance > 0 && current != run.LastLostStage);

        ShowButtons(stage);
        Pot.Show(run.Cooldown ? [] : run.Rewards);
        BackButton.SetActive(current == 0);
        CollectButton.SetActive(current > 0);
        // Stops the flight tweens and snaps to the stage, so Render must not run in the middle of
        // a flight.
        ShowSpace(current);

        // During the cooldown the ladder already shows the next run, so its showcases are needed
        // too.
        var showcases = Game.GetJackpotPeekRewards(next: run.Cooldown);
        Stages.Show([.. Enumerable.Range(0, AllStages.Count)], StageTemplate, (item, index) =>
            item.Setup(index, current, AllStages[index].Jackpot, showcases.GetValueOrDefault(index)));
    }

    private void ShowButtons(PickPrizeStage stage)
    {
        // Buttons are reused and only added when a stage needs more. After a stage with 5 cards,
        // one with 3 hides the last two.
        while (_buttons.Count < stage.Cards)
        {
            var button = ButtonTemplate.SceneObject.Clone(ButtonTemplate.SceneObject.Parent).GetComponent<PickPrizeButtonItem>()!;
            button.OnSelected = () => Alone(() => Pick(button)).WrapErrors();
            _buttons.Add(button);
        }

        for (int i = 0; i < _buttons.Count; i++)
        {
            _buttons[i].SceneObject.SetActive(i < stage.Cards);
            if (i < stage.Cards)
            {
                _buttons[i].SetState(stage.Jackpot, isPressed: false);
                _buttons[i].StartIdleAnim(inwards: i % 2 == 0);
            }
        }
    }

    private void ScrollTo(int stage, float seconds) => Stages.JumpTo(stage, 0.5f, 0.5f, ease: Ease.OutCubic, seconds: seconds);

    private async Task Pick(PickPrizeButtonItem button)
    {
        // Must come before PickNextReward, after which Current may already be the next stage.
        button.SetState(AllStages[Current].Jackpot, isPressed: true);
        if (Intro.SceneObject.ActiveSelf)
        {
            await WhileHere(Intro.FadeTo(0, IntroFadeSeconds).Ended);
            Intro.SceneObject.SetActive(false);
        }

        var outcomes = await WhileHere(Game.PickNextReward());
        // Without outcomes nothing flies, and the Render in Alone releases the pressed button.
        if (outcomes.Count == 0)
        {
            return;
        }

        await WhileHere(FlyOn(outcomes));
        // The first outcome is the player's own, and null means a loss. FlyOn must have finished,
        // because PutIntoPot moves the bubble that it left at the window.
        if (outcomes[0] is { } prize)
        {
            await PutIntoPot(prize);
        }
        else
        {
            await HandleLoss();
        }

        // HandleLoss may already have ended the run and left, so the state check keeps EndRun from
        // running twice.
        if (State == ScreenState.Shown && Game.IsComplete)
        {
            await EndRun();
        }
    }

    /// <summary>The pot is lost unless the player saves it.</summary>
    private async Task HandleLoss()
    {
        // True continues the run with the pot, false ends it.
        if (!await WhileHere(PickPrizeLoseDialog.Display(Pot.Prizes)))
        {
            await EndRun();
        }
    }
}
