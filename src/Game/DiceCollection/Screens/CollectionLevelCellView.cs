using Studio.Engine;

namespace Studio.Game;

/// <summary>A step on the ladder of collection levels: the path to it, and its reward, which can be claimed once the step is reached.</summary>
public sealed class CollectionLevelCellView : Component
{
    public const string MarkStart = "collection_level_reward_";

    /// <summary>How far the path bends to either side.</summary>
    private const float Bend = 110;

    /// <summary>The path from the previous step.</summary>
    public RectTransform Way = null!;

    /// <summary>The completed part of the path.</summary>
    public Picture Progress = null!;
    public RectTransform Level = null!;
    public TextLabel LevelLabel = null!;

    /// <summary>The reward's card, in the bends to the left or right of the path.</summary>
    public RectTransform Card = null!;
    public StateSwitch CardSwitch = null!;
    public SceneObject ClaimContainer = null!;

    /// <summary>Lets tutorials highlight the first reward that can be claimed.</summary>
    public UXHighlightableElement Mark = null!;
    public SceneObject Lock = null!;
    public SceneObject CheckMark = null!;

    /// <summary>"resource", "chest" or "tile_set".</summary>
    public StateSwitch RewardSwitch = null!;
    public Picture ResourceIcon = null!;
    public TextLabel ResourceAmount = null!;
    public StateSwitch ChestSwitch = null!;

    /// <summary>Some dice of the unlocked set.</summary>
    public List<GameDice> Dice = [];
    public TextLabel TileSetName = null!;

    private CollectionLevelCellData _data = null!;

    public RectTransform RewardPlace => ResourceIcon.Transform;

    public void Setup(CollectionLevelCellData data)
    {
        _data = data;
        var rung = data.Unlock;
        Card.AnchoredPosition = Card.AnchoredPosition with { X = Math.Abs(Card.AnchoredPosition.X) * (data.IsLeft ? -1 : 1) };
        int bend = data.IsLeft ? 1 : -1;
        Way.LocalScale = new(bend, 1, 1);
        Level.AnchoredPosition = Level.AnchoredPosition with { X = Bend * bend };
        bool isReached = data.Ladder.IsReached(rung);
        bool isWaiting = isReached && GameState.Player.CollectionLevelThresholdsUncollected.ContainsKey(rung.CollectionLevelThreshold);
        Progress.Fill = data.Ladder.GetProgress(data);
        LevelLabel.Text = StringUtils.FormatNumber(rung.CollectionLevelThreshold);
        CardSwitch.State = isWaiting ? "waiting" : isReached ? "taken" : "locked";
        ClaimContainer.SetActive(isWaiting);
        Mark.UnRegister();
        if (isWaiting && rung.CollectionLevelThreshold == 1)
        {
            Mark.HighlightKey = MarkStart + rung.CollectionLevelThreshold;
            Mark.Register();
        }

        Lock.SetActive(!isReached);
        CheckMark.SetActive(isReached && !isWaiting);
        RenderReward(rung);
    }

    private void RenderReward(CollectionLevelReward rung)
    {
        if (rung.TileSetUnlockEtid >= 1)
        {
            RewardSwitch.State = "tile_set";
            var set = ET.Get(rung.TileSetUnlockEtid)!.Components.TileSet;
            TileSetName.Text = Loc.alize(set.Name);
            Dice.ShowEach(set.TileStyleEtids.Take(Dice.Count), (die, tile) => die.ShowTile(6, tile, 1));
        }
        else if (rung.Grant.GrantType == GrantType.ResourceGrant)
        {
            RewardSwitch.State = "resource";
            ResourceIcon.SafeSetIcon(rung.Grant.GrantSubjectId).WrapErrors();
            ResourceAmount.Text = "x" + StringUtils.FormatNumber(rung.Grant.GrantAmount);
        }
        else
        {
            RewardSwitch.State = "chest";
            ChestSwitch.State = rung.ChestType;
        }
    }

    private Task OnClaimClicked() => _data.Ladder.Claim(this, _data.Unlock);
}
