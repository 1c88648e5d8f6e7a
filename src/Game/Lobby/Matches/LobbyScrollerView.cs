using Studio.Engine;
using static Studio.Game.LobbyMatchCellData;

namespace Studio.Game;

/// <summary>The player's matches: first those that wait for the player, then those that wait for others, then the finished ones.</summary>
public sealed partial class LobbyScrollerView : Component
{
    /// <summary>The cards of features.</summary>
    public LobbyCarouselView CarouselTemplate = null!;

    /// <summary>Invites whoever has no match at all.</summary>
    public EmptyScrollerCellView NoActiveMatchesTemplate = null!;

    public LobbyHeaderCellView HeaderTemplate = null!;
    public LobbyCompletedHeaderCellView CompletedHeaderTemplate = null!;
    public LobbyMatchCellView MatchTemplate = null!;
    public LobbyFeaturesCellView FeaturesTemplate = null!;

    /// <summary>At least this many matches stay visible: cards that leave them no room come below them.</summary>
    private const int SeenMatches = 3;

    private readonly List<BaseScrollerCellData> _cellDatas = [];
    private readonly Pulse _looks = new(1);
    private List<CarouselItemType> _cards = [];
    private List<OpenEvent> _features = [];
    private bool _isReloading;
    private float _room;

    /// <summary>The rows have changed.</summary>
    public event Action? Reloaded;

    /// <summary>How high the list is with all its rows.</summary>
    public float ContentHeight { get; private set; }

    private float Room => SceneObject.Parent!.Transform.Height;

    private RecyclingList Scroller => field ??= GetComponent<RecyclingList>()!;

    /// <summary>Shows the matches as they are now.</summary>
    public void Refresh()
    {
        FollowMatches();
        ReloadData().WrapErrors();
    }

    /// <summary>The place of the list has changed its height.</summary>
    public void FitRoom()
    {
        if (_cellDatas.Count > 0 && Room != _room)
        {
            SetMatchesDirty();
        }
    }

    /// <summary>Matches have changed. While nobody sees the list it waits until it is shown.</summary>
    public void SetMatchesDirty()
    {
        if (IsActiveAndEnabled)
        {
            Refresh();
        }
    }

    /// <summary>Events begin and end while the player looks on: their cards and rows come and go.</summary>
    protected override void Update()
    {
        if (_cellDatas.Count > 0 && _looks.Beats()
            && (!LobbyCarouselView.GetRequestedListItemTypes().SequenceEqual(_cards) || !GetFeatures().SequenceEqual(_features)))
        {
            Refresh();
        }
    }

    private async Task ReloadData()
    {
        GetMatchLists(out var playerTurn, out var opponentTurn, out var completed, out var unknownOpponents);
        ShowRows(playerTurn, opponentTurn, completed);
        if (unknownOpponents.Count > 0 && !_isReloading)
        {
            _isReloading = true;
            try
            {
                await ServiceLocator.Social.Profiles.LoadPlayerProfiles([.. unknownOpponents]);
            }
            finally
            {
                _isReloading = false;
            }

            if (!IsDestroyed)
            {
                Scroller.RefreshViews();
            }
        }
    }

    private void ShowRows(List<Match> playerTurn, List<Match> opponentTurn, List<Match> completed)
    {
        _cellDatas.Clear();
        AddMatches(playerTurn, Status.PlayerCanPlay);
        if (opponentTurn.Count > 0)
        {
            _cellDatas.Add(new LobbyHeaderCellData { text = Loc.alize("lobby_header_opponent_turn") });
            AddMatches(opponentTurn, Status.WaitingForOpponent);
        }

        if (completed.Count > 0)
        {
            _cellDatas.Add(new LobbyHeaderCellData { type = 1, text = Loc.alize("lobby_header_completed") });
            AddMatches(completed, Status.Completed);
        }

        if (_cellDatas.Count == 0)
        {
            _cellDatas.Add(new BaseScrollerCellData());
        }

        AddCards();
        ContentHeight = GetHeight(_cellDatas);
        // The room is settled first, or the list would fill a view of the old size.
        Reloaded?.Invoke();
        Scroller.Show(_cellDatas, TemplateOf, (row, cell) => ((IScrollerCellView)row).Setup(cell));
    }

    /// <summary>Puts cards and events above the matches as far as there is room, and the rest below the first ones.</summary>
    private void AddCards()
    {
        _room = Room;
        _cards = LobbyCarouselView.GetRequestedListItemTypes();
        _features = GetFeatures();
        int last = _cellDatas.Index().Where(cell => cell.Item is LobbyMatchCellData).Take(SeenMatches).LastOrDefault().Index;
        float left = _room - GetHeight(_cellDatas.Take(last + 1));
        int above = 0;
        int below = last + 1;
        if (Feature.IsUnlocked(KnownETs.FeatureLobbyCarousel) && _cards.Count > 0)
        {
            Add(new LobbyCarouselData());
        }

        if (_features.Count > 0)
        {
            Add(new LobbyFeaturesCellData { Features = _features });
        }

        void Add(BaseScrollerCellData row)
        {
            float height = TemplateOf(row).Transform.Height + Scroller.Spacing;
            bool fits = height <= left;
            _cellDatas.Insert(fits ? above++ : below, row);
            below++;
            left -= fits ? height : 0;
        }
    }

    private float GetHeight(IEnumerable<BaseScrollerCellData> rows) =>
        rows.Sum(row => TemplateOf(row).Transform.Height + Scroller.Spacing) - Scroller.Spacing + Scroller.Padding.Top + Scroller.Padding.Bottom;

    private void AddMatches(List<Match> matches, Status status) =>
        _cellDatas.AddRange(matches.Select(match => new LobbyMatchCellData { LobbyScrollerView = this, match = match, status = status }));

    private RecyclingCell TemplateOf(BaseScrollerCellData cell) => cell switch
    {
        LobbyMatchCellData => MatchTemplate,
        LobbyCarouselData => CarouselTemplate,
        LobbyFeaturesCellData => FeaturesTemplate,
        LobbyHeaderCellData { type: 1 } => CompletedHeaderTemplate,
        LobbyHeaderCellData => HeaderTemplate,
        _ => NoActiveMatchesTemplate,
    };
}
