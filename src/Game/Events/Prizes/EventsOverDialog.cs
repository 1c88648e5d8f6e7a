using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows all events that have ended while the player was away on one page, with one chest for all prizes.</summary>
public sealed class EventsOverDialog : BaseDialog<EventsOverDialogParameters>
{
    /// <summary>Includes the space between two rows.</summary>
    private const float RowHeight = 156;

    /// <summary>The maximum share of the page for the rows. If there are more, they scroll.</summary>
    private const float MostOfPage = 0.7f;

    private const float LargestPicture = 560;

    public RecyclingList Rows = null!;
    public EventsOverRow RowTemplate = null!;
    public Picture Chest = null!;

    /// <summary>The space that the rows leave for the chest.</summary>
    public RectTransform Stage = null!;

    /// <summary>The chest, or a picture that cheers up players who have won nothing.</summary>
    public RectTransform Picture = null!;

    /// <summary>"prize" or "none".</summary>
    public StateSwitch Outcome = null!;

    /// <summary>Completes when the player continues to the chest. Its contents must already have been granted.</summary>
    public static Task<bool> Display(IReadOnlyList<PaidPrize> ended) => new EventsOverDialogParameters { Ended = ended }.Open();

    protected override void Show()
    {
        var ended = Parameters.Ended;
        var room = Stage.SceneObject.Parent!.Transform;
        float height = Math.Min(ended.Count * RowHeight, room.Height * MostOfPage);
        Rows.Transform.OffsetMax = Rows.Transform.OffsetMax with { Y = height - room.Height };
        Stage.OffsetMin = Stage.OffsetMin with { Y = height };
        Picture.Height = Picture.Width = Math.Min(LargestPicture, room.Height - height);
        Rows.Show(ended, RowTemplate, static (row, prize) => row.Setup(prize));
        bool hasPrize = ended.Any(prize => prize.Grants.Count > 0);
        Outcome.State = hasPrize ? "prize" : "none";
        if (hasPrize)
        {
            Chest.SafeSetSprite("icons/chest-" + UnseenPrizes.FindChest(ended));
            ServiceLocator.Sound.PlayClip("LevelComplete");
        }
    }

    protected override void BeforeClose() => Parameters.Result = true;
}
