using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The temple screen: a door, and tiles that hide its gems. Each strike costs a pickaxe and is saved before its animation. The last one also pays the
/// door's chest, so that a player who leaves early loses nothing.
/// </summary>
public sealed partial class TempleScreenView : ScreenView
{
    private const string TutorialFlag = "has_seen_temple_tutorial";

    public TextLabel HeaderLabel = null!;
    public TextLabel TimerLabel = null!;
    public ResourceWidget PickaxeWidget = null!;
    public ResourceWidget GemWidget = null!;
    public TemplePickaxe Pickaxe = null!;

    /// <summary>The doors in order, each behind the previous one.</summary>
    public List<TempleDoorUI> Doors = [];

    /// <summary>The chests of the doors in the progress bar.</summary>
    public List<TempleChestUI> Chests = [];
    public ProgressBar ProgressBar = null!;

    /// <summary>The template for the slots of gems above the door.</summary>
    public TempleGem GemTemplate = null!;
    public TempleBoardView BoardTemplate = null!;

    /// <summary>Covers the board while a door opens.</summary>
    public CanvasGroup BoardOverlay = null!;
    public SceneObject GemAnimContainer = null!;
    public RewardLineItem RewardTemplate = null!;

    /// <summary>Blocks all touches during animations that mustn't be interrupted.</summary>
    public SceneObject ClickBlocker = null!;

    /// <summary>Replaces the tiles when there is nothing to dig.</summary>
    public SceneObject ClosedNotice = null!;
    public TextLabel ClosedLabel = null!;
    public TextLabel ReopensLabel = null!;

    public SceneObject TutorialContainer = null!;
    public RectTransform TutorialHand = null!;

    private readonly List<TempleGem> _gems = [];
    private readonly List<Task> _flights = [];
    private TempleBoardView? _board;
    private TempleBoard _layout = null!;
    private TaskCompletionSource? _tutorialPromise;

    /// <summary>The door that is shown. The player may already have opened it.</summary>
    private int _door;

    private static TempleManager Temple => ServiceLocator.Temple;

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        SuppressBanner();
        FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureTemple);
        GemWidget.Init(KnownETs.Gems);
        PickaxeWidget.Init(KnownETs.ResourceTemplePickaxe);
        Setup();
        TempleReminderDialog.SetSeen();
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        if (Temple.IsActive && !GameState.Player.CheckFlag(TutorialFlag, false, 0))
        {
            BeginTutorial().WrapErrors();
        }
    }

    /// <summary>The back key doesn't interrupt the opening of a door.</summary>
    public override bool OnEscapePressed() => ClickBlocker.ActiveSelf || base.OnEscapePressed();

    /// <summary>Shows the player's progress in this cycle, or that the temple is closed.</summary>
    private void Setup()
    {
        var now = GameTime.Now;
        bool isOpen = TempleManager.IsOpen(now);
        var state = isOpen ? Temple.GetState() : GameState.Player.TempleState ?? new TempleState();
        TutorialContainer.SetActive(false);
        BoardOverlay.Alpha = 0;
        SetBusy(false);
        ClearBoard();
        _door = Math.Min(state.DoorsCompleted, TempleBoard.DoorCount - 1);
        for (int i = 0; i < Doors.Count; i++)
        {
            Doors[i].SceneObject.SetActive(false);
        }

        Doors[_door].Show(isOpen: state.IsOver);
        ShowWay(state.DoorsCompleted);
        bool isPlaying = isOpen && !state.IsOver;
        ClosedNotice.SetActive(!isPlaying);
        PickaxeWidget.SceneObject.SetActive(isPlaying);
        TimerLabel.SceneObject.Parent!.SetActive(isPlaying);
        if (isPlaying)
        {
            _board = ShowBoard(state);
            Countdown.Begin(TimerLabel, TempleManager.GetClosing(now), OnClosed);
        }
        else
        {
            HeaderLabel.Text = Loc.alize("temple_feature");
            ClosedLabel.Text = Loc.alize(state.IsOver ? "temple_all_open" : "temple_closed");
            Countdown.Begin(ReopensLabel, TempleManager.GetNextStart(now), OnClosed, "temple_reopens");
        }
    }

    /// <summary>Called when the temple closes or opens while the player is there. A door that is just opening may finish its animation.</summary>
    private void OnClosed()
    {
        if (!ClickBlocker.ActiveSelf && State is ScreenState.Showing or ScreenState.Shown)
        {
            Setup();
        }
    }

    private void ClearBoard()
    {
        _board?.SceneObject.Destroy();
        _board = null;
        _gems.ForEach(gem => gem.SceneObject.Destroy());
        _gems.Clear();
        _flights.Clear();
        GemAnimContainer.DestroyAllChildren();
        Pickaxe.SceneObject.SetActive(false);
    }

    private void ShowWay(int opened)
    {
        HeaderLabel.Text = Loc.alize("temple_header", "num", StringUtils.FormatNumber(_door + 1));
        ProgressBar.Value = Math.Min(1, opened / (TempleBoard.DoorCount - 1f));
        for (int i = 0; i < Chests.Count; i++)
        {
            Chests[i].Setup(i, opened);
        }
    }

    /// <summary>Shows the tiles of the current door, with the gems below them and their slots above the door.</summary>
    private TempleBoardView ShowBoard(TempleState state)
    {
        _layout = TempleBoard.LayOut(state)[state.DoorsCompleted];
        var board = BoardTemplate.SceneObject.Clone(BoardTemplate.SceneObject.Parent).GetComponent<TempleBoardView>()!;
        board.SceneObject.SetActive(true);
        board.Setup(_layout, state, OnTileSelected);
        foreach (var hidden in _layout.Gems)
        {
            var gem = GemTemplate.SceneObject.Clone(GemTemplate.SceneObject.Parent).GetComponent<TempleGem>()!;
            gem.SceneObject.SetActive(true);
            gem.Setup(hidden, board.Hide(hidden, _layout), board.IsGemUncovered(hidden));
            _gems.Add(gem);
        }

        return board;
    }

    private void SetBusy(bool isBusy) => ClickBlocker.SetActive(isBusy);

    private Task OnPickaxesClicked() => TemplePurchasePickaxeDialog.Display();

    private Task OnHelpClicked() => TempleTutorialDialog.Display();
}
