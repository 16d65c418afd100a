using System.Numerics;
using System.Xml.Linq;

namespace ContentPack.Drawings;

/// <summary>
/// Something in a scene that has a name the child will hear: the id of a word or of a recorded name. Its drawing is the
/// whole scene's box with nothing but this in it.
/// </summary>
public sealed record Thing(string Word, Vector2 Middle, XElement Drawing);
