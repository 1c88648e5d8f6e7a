using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells the player's place in an event, and opens the chest that it has brought.</summary>
public sealed class EventChestOverlayDialog : BaseDialog<EventChestOverlayDialogParameters>
{
    public SceneObject EventHeader = null!;
    public StateSwitch EventTypeSwitch = null!;

    /// <summary>Stands there where the event has a picture of its own.</summary>
    public Picture EventIcon = null!;

    /// <summary>Stands below the place where nothing else has told of the event before.</summary>
    public TextLabel NameLabel = null!;
    public TurnProgressChestOverlay ChestOverlay = null!;

    /// <summary>Ends when the player has collected the rewards, which must have been granted before.</summary>
    public static Task<bool> Display(string chestType, List<Grant> grants, int rank, string eventType) =>
        Display(new() { Chest = chestType, Grants = { grants }, Rank = rank, EventType = eventType });

    /// <inheritdoc cref="Display(string, List{Grant}, int, string)"/>
    public static Task<bool> Display(PaidPrize prize) => new EventChestOverlayDialogParameters { Prize = prize, Flight = new(prize.Grants) }.Open();

    /// <summary>The back key does what a tap does: it opens the chest, then leaves it.</summary>
    public override void OnEscapePressed() => ChestOverlay.OnTapped();

    protected override void Show()
    {
        EventHeader.SetActive(true);
        var prize = Parameters.Prize;
        EventTypeSwitch.State = prize.EventIcon.Length > 0 ? "" : prize.EventType;
        if (prize.EventIcon.Length > 0)
        {
            EventIcon.SafeSetActive(true);
            EventIcon.SafeSetSprite(prize.EventIcon);
        }

        NameLabel.Text = prize.EventName;
        string place = StringUtils.GetOrdinal(prize.Rank);
        HeaderText.Text = prize.Rank == 0 ? Loc.alize("event_goal_reached")
            : Loc.alize(prize.IsForTeam ? "team_event_prize" : "event_reward_claim", prize.IsForTeam ? "place" : "rank", place);
        Present().WrapErrors();
    }

    protected override void BeforeClose() => Parameters.Result = true;

    private async Task Present()
    {
        await ChestOverlay.DisplayCollectionReward(Parameters.Prize.Chest, Parameters.Prize.Grants, Parameters.Flight);
        await WhileOpen(CardPackDialog.Display(Parameters.Prize.Grants));
        Close();
    }

    private void OnCollectClicked() => ChestOverlay.OnCollectClicked();
}
