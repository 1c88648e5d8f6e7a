using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows the player's current world and the pieces that can be built next. The lobby's tab and the full-screen scene share it. When the last piece is
/// built, it grants the world's reward and continues with the next world. If the player has left before that, this happens at the next visit.
/// </summary>
public sealed class DecorationBoard : Component
{
    private const float FadeSeconds = 0.5f;
    private const string TutorialFlag = "decorate_tutorial";

    public TaskWorldView WorldView = null!;
    public TaskListView TaskListView = null!;

    /// <summary>Covers the switch from one world to the next.</summary>
    public CanvasGroup TransitionOverlay = null!;
    public TextLabel WorldName = null!;
    public ProgressBar Progress = null!;
    public ResourceWidget Purse = null!;

    /// <summary>Explains how to build. Hidden when everything is built.</summary>
    public SceneObject HelpButton = null!;

    /// <summary>Replaces the number of bricks when everything is built.</summary>
    public SceneObject AllDone = null!;

    private readonly HashSet<int> _shown = [];
    private TaskManager? _heard;
    private int _worldEtid;
    private bool _isRewarding;

    private static TaskManager Tasks => ServiceLocator.Task;

    private bool IsSeen => !IsDestroyed && SceneObject.ActiveInHierarchy;

    /// <summary>Shows the current state of the world and, on the first visit, the tutorial. Called at each visit.</summary>
    public async Task Open()
    {
        if (GameState.Player.GetFlag(TutorialFlag, 0) == 0)
        {
            ShowTutorial("FTUE");
            SetFlagCommand.Create(TutorialFlag, 1).Enqueue().WrapErrors();
        }

        Listen();
        TransitionOverlay.Alpha = 0;
        Purse.Init(KnownETs.ResourceDecorate);
        await ShowWorld();
        await TakeReward();
    }

    public Task OnGalleryClicked() => DecorationGalleryDialog.Display();

    public void OnTutorialClicked() => ShowTutorial("tap");

    /// <param name="reason">What has opened it, for analytics.</param>
    public static void ShowTutorial(string reason)
    {
        DecorateTutorialDialog.Display();
        Stats.Count(StatsAction.build_trigger_explanations, (StatsProp.type, reason));
    }

    protected override void OnDestroy()
    {
        if (_heard is { } tasks)
        {
            tasks.OnTaskCompleted -= OnTaskCompleted;
        }
    }

    private void Listen()
    {
        if (_heard is null)
        {
            _heard = Tasks;
            _heard.OnTaskCompleted += OnTaskCompleted;
            WorldView.MarkerClicked += TaskListView.Choose;
            TaskListView.OnRefused = () => ShowTutorial("tap");
        }
    }

    private void OnTaskCompleted(int completedTaskEtid, IReadOnlyList<int> newTaskEtids) => HandleTaskCompleted(completedTaskEtid, newTaskEtids).WrapErrors();

    /// <summary>Shows the new piece. Nothing else can be built meanwhile, so that each world is completed only once.</summary>
    private async Task HandleTaskCompleted(int completedTaskEtid, IReadOnlyList<int> newTaskEtids)
    {
        var task = ET.Get(completedTaskEtid)!.Components.Task;
        Stats.Count(
            StatsAction.build_buy_item,
            (StatsProp.cost, task.RequiredItems.FirstOrDefault()?.Amount ?? 0),
            (StatsProp.item_id, ET.GetName(completedTaskEtid)),
            (StatsProp.level_upgrade, task.RequiredCompletedTasks.Count > 0 ? "2" : "1"));
        if (!IsSeen)
        {
            return;
        }

        Lock(true);
        try
        {
            ServiceLocator.Sound.PlayClip("Build");
            _shown.Add(completedTaskEtid);
            ShowList();
            await WorldView.HandleTaskCompleted(completedTaskEtid, newTaskEtids);
            await TakeReward();
        }
        finally
        {
            Lock(false);
        }
    }

    private void Lock(bool isLocked)
    {
        TaskListView.DisableCompletingTasks = isLocked;
        WorldView.WorldInteractable = !isLocked;
    }

    private async Task ShowWorld()
    {
        int world = DecorationWorlds.Current.TaskWorldEtid;
        var built = Tasks.GetAllTasksInGroup(DecorationWorlds.GroupOf(world)).Where(Tasks.IsTaskComplete).ToList();
        if (_worldEtid != world || !_shown.SetEquals(built))
        {
            _worldEtid = world;
            _shown.Clear();
            _shown.UnionWith(built);
            await WorldView.Setup(world);
        }

        ShowList();
    }

    private void ShowList()
    {
        string group = DecorationWorlds.GroupOf(_worldEtid);
        var (built, total) = DecorationWorlds.GetProgress(_worldEtid);
        WorldName.Text = DecorationWorlds.NameOf(_worldEtid);
        Progress.Setup(built, total);
        TaskListView.Setup(group);
        WorldView.UpdateWorldTasks();
        bool isOver = DecorationWorlds.AreAllComplete;
        Purse.SceneObject.SetActive(!isOver);
        HelpButton.SetActive(!isOver);
        TaskListView.SceneObject.SetActive(!isOver);
        AllDone.SetActive(isOver);
    }

    /// <summary>Grants the world's reward if its last piece is built, and shows the next world.</summary>
    private async Task TakeReward()
    {
        if (_isRewarding || !IsSeen || !DecorationWorlds.IsRewardDue(_worldEtid))
        {
            return;
        }

        _isRewarding = true;
        try
        {
            var world = DecorationWorlds.Current;
            var result = await DecorationWorldCompletedCommand.Create(_worldEtid).Enqueue();
            await DecorationCompletedDialog.Display(result.Given, world.CompletedGalleryImage);
            if (!IsDestroyed)
            {
                await GoOn();
            }
        }
        finally
        {
            _isRewarding = false;
        }
    }

    private async Task GoOn()
    {
        if (DecorationWorlds.AreAllComplete)
        {
            ShowList();
            return;
        }

        Stats.Count(StatsAction.build_scenario_complete, (StatsProp.scenario, GameState.Player.CompletedDecorationWorlds.Count.ToString(CultureInfo.InvariantCulture)));
        await TransitionOverlay.FadeTo(1, FadeSeconds).Ended;
        if (!IsDestroyed)
        {
            await ShowWorld();
            await TransitionOverlay.FadeTo(0, FadeSeconds).Ended;
        }
    }
}
