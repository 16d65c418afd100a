namespace Zerin.Engine;

/// <summary>The cameras that are switched on, in the order in which they draw.</summary>
internal sealed class Cameras
{
    private readonly List<Camera> _all = [];
    private Camera? _standIn;

    public Camera Main
    {
        get
        {
            Sort();
            foreach (var camera in _all)
            {
                if (camera.Node.Tag == Camera.MainTag)
                {
                    return camera;
                }
            }

            return _all.Count > 0 ? _all[0] : StandIn;
        }
    }

    public int Count => Math.Max(1, _all.Count);

    // A scene of canvases alone needs no camera, but pointers and sounds ask for one all the same.
    private Camera StandIn => _standIn ??= new Node("Camera").Add(new Camera());

    public Camera this[int index] => _all.Count > 0 ? _all[index] : StandIn;

    public void Add(Camera camera) => _all.Add(camera);

    public void Remove(Camera camera) => _all.Remove(camera);

    /// <summary>Few cameras, nearly always in order already; equal ones keep the order in which they came.</summary>
    public void Sort()
    {
        for (var i = 1; i < _all.Count; i++)
        {
            for (var j = i; j > 0 && _all[j - 1].Order > _all[j].Order; j--)
            {
                (_all[j - 1], _all[j]) = (_all[j], _all[j - 1]);
            }
        }
    }
}
