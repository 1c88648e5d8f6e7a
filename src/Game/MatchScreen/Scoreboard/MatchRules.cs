using Studio.Engine;

namespace Studio.Game;

/// <summary>A table of all combinations and their points. It is small, and a tap enlarges it.</summary>
public sealed partial class MatchRules : Component
{
    /// <summary>The faces in the order in which they are shown, in lines of three.</summary>
    private static readonly (ZomperScoreType Type, int[] Faces, string Name)[] _rules =
    [
        (ZomperScoreType.Single, [1], ""), (ZomperScoreType.Single, [5], ""),
        (ZomperScoreType.Triple, [1, 1, 1], ""), (ZomperScoreType.Triple, [2, 2, 2], ""), (ZomperScoreType.Triple, [3, 3, 3], ""),
        (ZomperScoreType.Triple, [4, 4, 4], ""), (ZomperScoreType.Triple, [5, 5, 5], ""), (ZomperScoreType.Triple, [6, 6, 6], ""),
        (ZomperScoreType.FourKind, [2, 2, 2, 2], "rule_fourkind"), (ZomperScoreType.FiveKind, [2, 2, 2, 2, 2], "rule_fivekind"), (ZomperScoreType.SixKind, [2, 2, 2, 2, 2, 2], "rule_sixkind"),
        (ZomperScoreType.Straight, [1, 2, 3, 4, 5, 6], "rule_straight"), (ZomperScoreType.ThreePair, [2, 3, 4, 2, 3, 4], "rule_threepair"),
        (ZomperScoreType.FourKindPair, [2, 2, 3, 2, 2, 3], "rule_fourkind_pair"), (ZomperScoreType.PairTriple, [2, 2, 2, 3, 3, 3], "rule_two_triples"),
    ];

    /// <summary>
    /// The lines of the table. If there are enough, single dice, triples, more of a kind and all other combinations each have their own.
    /// </summary>
    public List<SceneObject> Lines = [];

    public MatchRulesItem Template = null!;

    /// <summary>Fills the table if necessary, and shrinks the rules if they are still enlarged.</summary>
    public void Setup()
    {
        if (_isMagnified)
        {
            _isMagnified = false;
            Shrink(animate: false).WrapErrors();
        }

        Fill();
    }

    private void Fill()
    {
        if (Lines[0].Children.Count > 0)
        {
            return;
        }

        foreach (var (type, faces, name) in _rules)
        {
            int group = type switch
            {
                ZomperScoreType.Single => 0,
                ZomperScoreType.Triple => 1,
                <= ZomperScoreType.SixKind => 2,
                _ => 3,
            };
            var item = Template.SceneObject.Clone(Lines[group * Lines.Count / 4]);
            item.SetActive(true);
            item.GetComponent<MatchRulesItem>()!.Setup(faces, ServiceLocator.Zomper.GetPoints(type, faces[0]), name);
        }
    }
}
