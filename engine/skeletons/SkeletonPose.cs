/*
 * Holds the values that animations write per bone and per slot, and what follows from them: the
 * place of each bone, the part each slot shows and the extent of the figure. Settle computes the
 * second group from the first, so it has to run after a write to bones, pictures or skin before
 * Extent, PlaceOf and Paint show it. Colours are the exception, as Paint reads them directly.
 */
using System.Numerics;

namespace Zerin.Engine;

/// <summary>How a figure stands at the moment.</summary>
internal sealed class SkeletonPose
{
    private readonly SkeletonData _data;
    private readonly Matrix3x2[] _bones;
    private readonly SkeletonPart?[] _parts;
    private readonly Rest[] _rests;
    private string _skin = SkeletonData.DefaultSkin;

    public SkeletonPose(SkeletonData data)
    {
        _data = data;
        _bones = new Matrix3x2[data.Bones.Count];
        _parts = new SkeletonPart?[data.Slots.Count];
        _rests = new Rest[data.Slots.Count];
        Turns = new float[data.Bones.Count];
        Moves = new Vector2[data.Bones.Count];
        Scales = new Vector2[data.Bones.Count];
        Colours = new Colour[data.Slots.Count];
        Pictures = new string?[data.Slots.Count];
        BonesToSetup();
        SlotsToSetup();
        Settle();
    }

    // What animations write: for bones the difference from the set-up pose.
    public float[] Turns { get; }
    public Vector2[] Moves { get; }
    /// <summary>
    /// Factors on the set-up scale, so 1 means no change, whereas turns and moves are added and
    /// rest at 0.
    /// </summary>
    public Vector2[] Scales { get; }
    public Colour[] Colours { get; }
    public string?[] Pictures { get; }

    public string Skin
    {
        get => _skin;
        // Only the name changes here; the parts are looked up in the next Settle. FindPart indexes
        // the skins by this name, so an unknown one must be refused now.
        set => _skin = _data.Skins.ContainsKey(value)
            ? value
            : throw new ArgumentException($"Skeleton '{_data.Name}' has no skin '{value}'.");
    }

    /// <summary>Everything that is drawn, in pixels around the origin, y up.</summary>
    public Rect Extent { get; private set; }

    public SkeletonAnimation? FindAnimation(string name) => _data.Animations.GetValueOrDefault(name);

    public void BonesToSetup()
    {
        Array.Clear(Turns);
        Array.Clear(Moves);
        Array.Fill(Scales, Vector2.One);
    }

    public void SlotsToSetup()
    {
        for (var i = 0; i < Colours.Length; i++)
        {
            (Colours[i], Pictures[i]) = (_data.Slots[i].Colour, _data.Slots[i].Picture);
        }
    }

    /// <summary>Until the slots are set up again.</summary>
    public void Hide(string slot)
    {
        for (var i = 0; i < Pictures.Length; i++)
        {
            // Null makes the next Settle find no part for the slot. An animation with picture keys
            // for it can write a name again.
            Pictures[i] = _data.Slots[i].Name == slot ? null : Pictures[i];
        }
    }

    /// <summary>From a bone's own point and direction to the figure's.</summary>
    /// <exception cref="ArgumentException">It has no such bone.</exception>
    public Matrix3x2 PlaceOf(string bone)
    {
        for (var i = 0; i < _bones.Length; i++)
        {
            if (_data.Bones[i].Name == bone)
            {
                return _bones[i];
            }
        }

        throw new ArgumentException($"Skeleton '{_data.Name}' has no bone '{bone}'.");
    }

    /// <summary>Finds the places of all parts after something was written.</summary>
    public void Settle()
    {
        for (var i = 0; i < _bones.Length; i++)
        {
            var bone = _data.Bones[i];
            // Scales first, then turns, then moves, so the bone turns about its own origin. A
            // set-up angle of 30 with a turn of 15 gives 45 degrees.
            var own = Matrix3x2.CreateScale(bone.Scale * Scales[i]) *
                Matrix3x2.CreateRotation((bone.Angle + Turns[i]) * MathF.PI / 180) *
                Matrix3x2.CreateTranslation(bone.At + Moves[i]);
            // Reads the parent's place from this same pass, so a parent must have a lower index
            // than its children. The scale of the whole figure enters at the root and reaches the
            // others through it.
            _bones[i] = own * (bone.Parent < 0 ? Matrix3x2.CreateScale(_data.Scale) : _bones[bone.Parent]);
        }

        var (lowest, highest) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var i = 0; i < _parts.Length; i++)
        {
            _parts[i] = Pictures[i] is { } picture ? _data.FindPart(_skin, i, picture) : null;
            if (_parts[i] is { Sprite: { } sprite } part)
            {
                var place = part.Place * _bones[_data.Slots[i].Bone];
                var corner = -sprite.Size * sprite.Pivot;
                for (var c = 0; c < 4; c++)
                {
                    // The bits of c pick the corner: 0 is (0, 0), 1 is (1, 0), 2 is (0, 1), 3 is
                    // (1, 1). For a size of 40 x 20 and a pivot of (0.5, 0.5) they run from (-20,
                    // -10) to (20, 10). All four are needed, as a turn can make any of them the
                    // outermost.
                    var point = Vector2.Transform(corner + (sprite.Size * new Vector2(c & 1, c >> 1)), place);
                    (lowest, highest) = (Vector2.Min(lowest, point), Vector2.Max(highest, point));
                }
            }
        }

        // With no sprite shown the bounds keep their reversed start values, and the extent is
        // empty.
        Extent = lowest.X > highest.X ? default : Rect.Between(lowest, highest);
    }

    public void Paint(Painter painter, in Matrix3x2 toBox)
    {
        for (var i = 0; i < _parts.Length; i++)
        {
            // A fully transparent slot is not drawn, though Settle still counts it in the extent.
            if (_parts[i] is { Sprite: { } sprite } part && Colours[i].A > 0)
            {
                var place = part.Place * _bones[_data.Slots[i].Bone] * toBox;
                painter.Draw(sprite, place, Colours[i], _rests[i].IsStillAt(place));
            }
        }
    }
}
