using Studio.Engine;

namespace Studio.Game;

/// <summary>The table of what dice are worth, small beside the board; a tap magnifies it.</summary>
public sealed partial class MatchRules : Component
{
    private static readonly (ZomperScoreType Type, int[] Faces)[] _rules =
    [
        (ZomperScoreType.Single, [1]), (ZomperScoreType.Single, [5]),
        (ZomperScoreType.Triple, [1, 1, 1]), (ZomperScoreType.Triple, [2, 2, 2]), (ZomperScoreType.Triple, [3, 3, 3]),
        (ZomperScoreType.Triple, [4, 4, 4]), (ZomperScoreType.Triple, [5, 5, 5]), (ZomperScoreType.Triple, [6, 6, 6]),
        (ZomperScoreType.FourKind, [2, 2, 2, 2]), (ZomperScoreType.FiveKind, [2, 2, 2, 2, 2]), (ZomperScoreType.SixKind, [2, 2, 2, 2, 2, 2]),
        (ZomperScoreType.Straight, [1, 2, 3, 4, 5, 6]), (ZomperScoreType.ThreePair, [2, 2, 3, 3, 4, 4]),
        (ZomperScoreType.FourKindPair, [2, 2, 2, 2, 3, 3]), (ZomperScoreType.PairTriple, [2, 2, 2, 3, 3, 3]),
    ];

    public MatchRulesItem Template = null!;
    public SceneObject MagnifiedBack = null!;

    /// <summary>Fills the table once, and puts back what is still magnified.</summary>
    public void Setup()
    {
        if (_isMagnified)
        {
            _isMagnified = false;
            Shrink(animate: false).WrapErrors();
        }

        if (Template.SceneObject.Parent!.Children.Count > 1)
        {
            return;
        }

        foreach (var (type, faces) in _rules)
        {
            var item = Template.SceneObject.Clone(Template.SceneObject.Parent);
            item.SetActive(true);
            item.GetComponent<MatchRulesItem>()!.Setup(faces, ServiceLocator.Zomper.GetPoints(type, faces[0]));
        }
    }
}
