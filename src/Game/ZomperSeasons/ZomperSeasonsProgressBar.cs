using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a season's wins, and how many are needed to stay in the division, to be promoted and to become champion.</summary>
public sealed class ZomperSeasonsProgressBar : Component
{
    /// <summary>The fraction of the bar before the promotion marker.</summary>
    public float PromotionBarFraction = 0.7f;

    /// <summary>The background sections of the bar, regardless of the player's progress.</summary>
    public RectTransform Falling = null!;
    public RectTransform Staying = null!;
    public RectTransform Rising = null!;

    public RectTransform BarFillPromotion = null!;
    public RectTransform? BarFillStaying;
    public RectTransform BarFillRelegation = null!;

    public RectTransform RelegationMarker = null!;
    public TextLabel RelegationValueLabel = null!;

    public RectTransform PromotionMarker = null!;
    public TextLabel PromotionValueLabel = null!;

    /// <summary>The badge of the next higher division.</summary>
    public StateSwitch PromotionBadge = null!;

    /// <summary>Highlights the promotion marker once the promotion is certain.</summary>
    public SceneObject PromotionStroke = null!;

    public RectTransform ChampionMarker = null!;
    public TextLabel ChampionValueLabel = null!;
    public SceneObject ChampionCrown = null!;

    public RectTransform CurrentWinsIndicator = null!;
    public TextLabel CurrentWinsLabel = null!;
    public SceneObject CurrentWinsStrokeRelegation = null!;
    public SceneObject CurrentWinsStrokeStaying = null!;
    public SceneObject CurrentWinsStrokePromotion = null!;

    private ZomperSeasonsDivision _division = new();
    private float _shown;

    /// <summary>The end of the section for staying in the division. It extends to the end in the first division, which has no promotion.</summary>
    private float StayingEnd => GetPlace(_division.PromotionWins > 0 ? _division.PromotionWins : ZomperSeasonsManager.SeasonLength);

    public void Setup(int wins, ZomperSeasonsDivision division)
    {
        this.KillTweens();
        _division = division;
        float relegation = GetPlace(division.RelegationWins);
        Fill(Falling, 0, relegation);
        Fill(Staying, relegation, StayingEnd);
        Fill(Rising, StayingEnd, 1);

        RelegationMarker.SceneObject.SetActive(division.RelegationWins > 0);
        RelegationValueLabel.Text = Loc.alize("zomper_seasons_less_than", "wins", StringUtils.FormatNumber(division.RelegationWins));
        Place(RelegationMarker, relegation / 2);

        PromotionMarker.SceneObject.SetActive(division.PromotionWins > 0);
        PromotionValueLabel.Text = StringUtils.FormatNumber(division.PromotionWins);
        PromotionBadge.SetState(DivisionBadges.StateOf(division.Division - 1));
        Place(PromotionMarker, GetPlace(division.PromotionWins));

        ChampionMarker.SceneObject.SetActive(division.ChampionWins > 0);
        ChampionValueLabel.Text = StringUtils.FormatNumber(division.ChampionWins);
        Place(ChampionMarker, GetPlace(division.ChampionWins));

        ShowWins(wins);
        CurrentWinsLabel.Text = StringUtils.FormatNumber(wins);
        ShowZone(wins);
    }

    /// <summary>Animates the bar to a new number of wins.</summary>
    public async Task AnimateToWins(int wins, float duration)
    {
        CurrentWinsLabel.Text = StringUtils.FormatNumber(wins);
        CurrentWinsIndicator.PunchScale(0.25f, duration);
        float from = _shown;
        await Tween.Value(from, wins, duration, ShowWins).Ease(Ease.OutCubic).On(this).Ended;
        if (!IsDestroyed)
        {
            ShowZone(wins);
        }
    }

    /// <summary>Returns the position of a number of wins, as a fraction of the bar's width.</summary>
    public float GetPlace(float wins)
    {
        // Without a champion, the bar ends at the season's number of matches.
        float end = _division.ChampionWins > 0 ? _division.ChampionWins : ZomperSeasonsManager.SeasonLength;
        float promotion = _division.PromotionWins;
        float place = promotion < 1 || promotion >= end ? wins / end
            : wins <= promotion ? wins / promotion * PromotionBarFraction
            : PromotionBarFraction + (wins - promotion) / (end - promotion) * (1 - PromotionBarFraction);
        return Math.Clamp(place, 0, 1);
    }

    private void ShowWins(float wins)
    {
        _shown = wins;
        float place = GetPlace(wins);
        float relegation = GetPlace(_division.RelegationWins);
        Fill(BarFillPromotion, 0, place);
        Fill(BarFillStaying, relegation, Math.Min(place, StayingEnd));
        Fill(BarFillRelegation, 0, Math.Min(place, relegation));
        Place(CurrentWinsIndicator, place);
    }

    private void ShowZone(int wins)
    {
        bool isFalling = wins < _division.RelegationWins;
        bool isRising = _division.PromotionWins > 0 && wins >= _division.PromotionWins;
        CurrentWinsStrokeRelegation.SetActive(isFalling);
        CurrentWinsStrokePromotion.SetActive(isRising);
        CurrentWinsStrokeStaying.SetActive(!isFalling && !isRising);
        PromotionStroke.SetActive(isRising);
        ChampionCrown.SetActive(_division.ChampionWins > 0 && wins >= _division.ChampionWins);
    }

    private static void Place(RectTransform part, float place)
    {
        part.AnchorMin = part.AnchorMin with { X = place };
        part.AnchorMax = part.AnchorMax with { X = place };
    }

    private static void Fill(RectTransform? part, float from, float to)
    {
        if (part is not null)
        {
            part.AnchorMin = part.AnchorMin with { X = from };
            part.AnchorMax = part.AnchorMax with { X = Math.Max(from, to) };
        }
    }
}
