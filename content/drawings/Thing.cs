using System.Numerics;
using System.Xml.Linq;

namespace ContentPack.Drawings;

/// <summary>
/// Something in a scene that has a name the child will hear: the id of a word or of a recorded name. Its drawing is the
/// whole scene's box with nothing but this in it.
/// </summary>
/// <param name="Eye">Of an animal or a person, where it is known.</param>
public sealed record Thing(string Word, Vector2 Middle, XElement Drawing, Vector2? Eye = null);
