/*
 * Draws the current journey and turns a tap into whatever step its phase calls for. Render copies
 * the manager's journey and phase into fields, and taps and greetings act on that copy until the
 * next Render. Walk must follow Render, because it needs the stop positions and the hero's
 * starting place that Render has just set. Update compares the copy with the manager and renders
 * again when they differ. Taps and accepted challenges both run through OnPlayClicked, which
 * repeats step, Render and Walk for as long as the player accepts a new boss.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The journey's screen. It shows the path through a boss's land, with the defeated opponents, the next one, and the boss at the end.
/// </summary>
public sealed partial class DuelJourneyView : ScreenView
{
    private const float StepSeconds = 1.1f;

    /// <summary>The name of a <see cref="DuelJourneyPhase"/>.</summary>
    public StateSwitch Phase = null!;
    public SceneObject Journey = null!;
    public Picture Land = null!;
    public Chip Timer = null!;
    public DuelJourneyHearts Hearts = null!;

    public Picture BossFigure = null!;
    public CanvasGroup BossButton = null!;
    public TextLabel BossNameLabel = null!;
    public TextLabel BossMessageLabel = null!;
    public StateSwitch Chest = null!;
    public TextLabel PrizeLabel = null!;

    public SceneObject Way = null!;
    public DuelJourneyStop StopTemplate = null!;
    public PlayerProfileWidget Hero = null!;

    public RoundAvatar RivalAvatar = null!;
    public TextLabel RivalNameLabel = null!;
    public Chip RivalLevel = null!;

    /// <summary>The name of the bot's difficulty template.</summary>
    public StateSwitch Difficulty = null!;
    public TextLabel PlayLabel = null!;
    public TextLabel NewsLabel = null!;
    public TextLabel EmptyLabel = null!;
    public SceneObject RetryButton = null!;

    private readonly List<DuelJourneyStop> _stops = [];
    /// <summary>
    /// Spaces out the comparisons with the manager, so that Update doesn't make them on each frame.
    /// </summary>
    private readonly Pulse _looks = new(0.5);
    /// <summary>
    /// Positions of the opponents before the boss, so one entry fewer than the journey has levels.
    /// The index is the progress at which that opponent is next.
    /// </summary>
    private float[] _ways = [];
    /// <summary>
    /// The journey that Render last drew. Together with the phase below, it lets Update detect a
    /// change.
    /// </summary>
    private EventInstance? _journey;
    private DuelJourneyPhase _phase;

    /// <summary>The progress that was last shown in this journey.</summary>
    private (long EventId, int Progress) _seen;
    /// <summary>
    /// Shared by the play button, the stops and accepted challenges. Update also checks it, so that
    /// no greeting starts while a step is still running.
    /// </summary>
    private readonly OneAtATime _taps = new();

    private static DuelJourneyManager Manager => ServiceLocator.DuelJourney;

    /// <summary>
    /// Includes OutOfLives, so that a tap on the next opponent or the boss still leads to the
    /// dialog that offers new lives.
    /// </summary>
    private bool HasDuels => _phase is DuelJourneyPhase.Ready or DuelJourneyPhase.Running or DuelJourneyPhase.OutOfLives;

    private bool IsHere => !IsDestroyed && State is ScreenState.Showing or ScreenState.Shown;

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        Render();
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        if (_journey is not null)
        {
            if (!back)
            {
                Manager.LogEnter("none");
            }

            Walk();
            Greet().WrapErrors();
            // Greet only acts in the Ready phase, so it doesn't compete with this dialog. Coming
            // back from another screen doesn't open it again.
            if (!back && _phase == DuelJourneyPhase.OutOfLives)
            {
                OnPlayClicked().WrapErrors();
            }
        }
    }

    /// <summary>The journey can end, or the next one can start, while the screen is open.</summary>
    protected override void Update()
    {
        if (IsHere && _looks.Beats() && (Manager.Journey != _journey || Manager.Phase != _phase))
        {
            Render();
            if (CanSpeak && !_taps.IsBusy)
            {
                Greet().WrapErrors();
            }
        }
    }

    /// <summary>Introduces a new boss. If the player accepts the challenge, the duel starts immediately.</summary>
    private async Task Greet()
    {
        if (await IsChallengeTaken())
        {
            await OnPlayClicked();
        }
    }

    /// <summary>
    /// IsHere is checked again at the end because the player may have left the screen while
    /// MeetBoss was awaited. The phase is the one last rendered, so Render has to run first.
    /// </summary>
    private async Task<bool> IsChallengeTaken() => IsHere && Manager.IsNew && _phase == DuelJourneyPhase.Ready && await Manager.MeetBoss() && IsHere;

    private void OnRetryClicked() => Render();

    private void Render()
    {
        (_journey, _phase) = (Manager.Journey, Manager.Phase);
        Phase.State = _phase.ToString();
        Journey.SetActive(_journey is not null);
        if (_journey is not { } journey)
        {
            // Without a journey, this separates "none is running" from "the services can't be
            // reached". Only the latter offers a retry.
            bool isKnown = ServiceLocator.Events.Enabled;
            RetryButton.SetActive(!isKnown);
            EmptyLabel.Text = Loc.alize(isKnown ? "duel_journey_none" : "duel_journey_failed");
            if (DuelJourneyManager.Next is { } next)
            {
                // Renders again when the countdown ends, to pick up the journey that starts then.
                Countdown.Begin(EmptyLabel, next.StartsOn, Render, "duel_journey_next");
            }

            return;
        }

        var boss = DuelJourneyManager.GetBoss(journey);
        var levels = Manager.GetLevels(journey);
        var state = Manager.State;
        // Progress counts the defeated levels, boss included. With 5 levels, 4 means that the boss
        // is next and 5 that it is beaten.
        bool isBeaten = state.Progress >= levels.Count;
        Land.Sprite = UIUtils.FindPicture(boss.Bkg);
        BossFigure.Sprite = UIUtils.FindPicture(boss.ViewIcon);
        BossNameLabel.Text = Loc.Named(boss.Name);
        BossMessageLabel.Text = Loc.alize(isBeaten ? boss.WonText : boss.InProgressText);
        BossButton.BlocksTouches = HasDuels && state.Progress == levels.Count - 1;
        Chest.State = state.RewardsClaimed ? "open" : "closed";
        PrizeLabel.Text = StringUtils.FormatNumber(DuelJourneyManager.GetPrize(journey).Sum(grant => grant.GrantAmount));
        Hearts.Show(state);
        Timer.SafeSetActive(journey is { HasStarted: true, HasEnded: false });
        // Passes no callback for the end, unlike the countdowns to the next journey. Update
        // notices the changed phase.
        Countdown.Begin(Timer.Label, journey.EndsOn);
        ShowWay(levels, state.Progress);
        ShowNext(levels, state.Progress);
    }

    private void ShowWay(IReadOnlyList<DuelJourneyLevel> levels, int progress)
    {
        // The last level is the boss, who has a figure of their own. 5 levels therefore need 4
        // stops.
        int rivals = Math.Max(0, levels.Count - 1);
        _ways = DuelJourneyPath.FindStops(rivals);
        // Stops are kept and reused. If a later journey has fewer opponents, the loop below hides
        // the surplus.
        while (_stops.Count < rivals)
        {
            _stops.Add(StopTemplate.SceneObject.Clone(Way).GetComponent<DuelJourneyStop>()!);
        }

        // Draws closer opponents above more distant ones.
        for (int i = _stops.Count - 1; i >= 0; i--)
        {
            _stops[i].SafeSetActive(i < rivals);
            if (i < rivals)
            {
                _stops[i].Setup(i, levels[i], progress, _ways[i], HasDuels);
                _stops[i].Chosen = OnPlayClicked;
                _stops[i].SceneObject.MoveToFront();
            }
        }

        Hero.SetupAsMe();
        Hero.SceneObject.MoveToFront();
        // Puts the hero where the player last saw them, so that Walk can animate from there. In a
        // journey not shown before, they start at the current progress.
        int seen = _seen.EventId == _journey!.UniqueId ? _seen.Progress : progress;
        PlaceHero(FindHero(seen));
    }

    /// <summary>Returns the player's position on the path, just before the next opponent.</summary>
    private float FindHero(int progress) => progress < _ways.Length ? _ways[progress] - 0.055f : 0.94f;

    private void PlaceHero(float way)
    {
        Hero.Transform.AnchoredPosition = DuelJourneyPath.At(way);
        Hero.Transform.LocalScale = new(DuelJourneyPath.ScaleAt(way));
    }

    /// <summary>Animates the player to their new position if they have progressed since the last visit.</summary>
    private void Walk()
    {
        int progress = Manager.State.Progress;
        // Also true when the progress has dropped. After a restart from 3 to 0, the hero walks
        // back down.
        if (_seen.EventId == _journey!.UniqueId && _seen.Progress != progress)
        {
            Hero.KillTweens();
            Tween.Value(FindHero(_seen.Progress), FindHero(progress), StepSeconds, PlaceHero).Ease(Ease.InOutQuad);
            ServiceLocator.Sound.PlayClip("GiftWoosh");
        }

        // Stored only after the comparison, and even if nothing moved. The next visit then starts
        // from here.
        _seen = (_journey.UniqueId, progress);
    }

    private void ShowNext(IReadOnlyList<DuelJourneyLevel> levels, int progress)
    {
        // Once the boss is beaten there is no next level to index, so the opponent's labels are
        // left as they are.
        if (progress < levels.Count)
        {
            var next = levels[progress];
            RivalNameLabel.Text = next.Name;
            RivalAvatar.Show(face => UIUtils.LoadCannedAvatarIcon(next.Icon, face)).WrapErrors();
            RivalLevel.Text = Loc.alize("duel_journey_level", "level", StringUtils.FormatNumber(progress + 1), "levels", StringUtils.FormatNumber(levels.Count));
            Difficulty.State = ET.Get(next.DifficultyEtid) is { } bot ? ET.GetName(bot) : "";
            // A running duel takes precedence over the boss's text. With 5 levels and progress 4,
            // the label names the boss only if that duel hasn't been started.
            PlayLabel.Text = Loc.alize(_phase == DuelJourneyPhase.Running ? "duel_journey_continue" : progress == levels.Count - 1 ? "duel_journey_play_boss" : "duel_journey_play");
        }

        NewsLabel.Text = _phase switch
        {
            DuelJourneyPhase.OutOfLives => Loc.alize("duel_journey_out_of_lives"),
            DuelJourneyPhase.Won => Loc.alize("duel_journey_won"),
            _ => Loc.alize("duel_journey_next_soon"),
        };
        // Replaces the general text set above with a countdown if the next journey is known.
        if (_phase is DuelJourneyPhase.Claimed or DuelJourneyPhase.Over && DuelJourneyManager.Next is { } coming)
        {
            Countdown.Begin(NewsLabel, coming.StartsOn, Render, "duel_journey_next");
        }
    }

    /// <summary>Continues with the next step of the journey. The button and the next opponent on the path do the same.</summary>
    private Task OnPlayClicked() => _taps.Run(async () =>
    {
        // Loops instead of calling itself, because this step still occupies _taps. Claiming a
        // prize, for example, can make way for a new boss, whose duel then starts in the next
        // round.
        do
        {
            await GoOn();
            if (IsHere)
            {
                Render();
                Walk();
            }
        }
        while (await IsChallengeTaken());
    });

    /// <summary>
    /// Chooses by the phase last rendered. The dialog's answer isn't needed, because the caller's
    /// Render reads the new state.
    /// </summary>
    private async Task GoOn()
    {
        if (_phase is DuelJourneyPhase.Ready or DuelJourneyPhase.Running)
        {
            await Manager.Play();
        }
        else if (_phase == DuelJourneyPhase.OutOfLives)
        {
            await DuelJourneyOutOfLivesDialog.Display();
        }
        else if (_phase == DuelJourneyPhase.Won)
        {
            await Manager.ClaimPrize();
        }
        else
        {
            // Reached without a journey, after the prize has been claimed or when the journey is
            // over. Nothing is left to play, so the button leaves the screen.
            Back();
        }
    }

    private void OnHelpClicked() => DuelJourneyTutorialDialog.Display();
}
